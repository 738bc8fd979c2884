import { useState } from 'react'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { formatCustomDate } from '@/i18n/dates'
import { strings } from '@/i18n/strings'
import { Icon } from '@/ui/icons/Icon'
import { Text } from '@/ui/Text'
import { TextType } from '@/ui/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/Touchable'
import { GraphFilterSheet } from './GraphFilterSheet'
import { useGraphPage } from './graphPage'

/** From when to when the graph goes, and what of it is to be seen. */
export function BottomBar() {
  const tw = useClasses()
  const { iconPrimary } = useAppColor()
  const { bottom } = useSafeAreaInsets()
  const from = useGraphPage((state) => state.graph?.from_ts)
  const to = useGraphPage((state) => state.graph?.update_time)
  const [isFiltering, setFiltering] = useState(false)
  const dates = [from, to].filter(Boolean).map((time) => formatCustomDate(time, 'd MMM, yyyy'))
  return (
    <View
      style={[
        tw('px-4 pt-3 flex-row gap-3 items-center border-t border-linePrimary dark:border-lineDarkPrimary'),
        { paddingBottom: 12 + bottom },
      ]}
    >
      <Touchable
        aria-label={strings('visualizer.filter')}
        onPress={() => setFiltering(true)}
        style={tw('w-10 h-10 items-center justify-center rounded-lg bg-bgSecondary dark:bg-bgDarkSecondary')}
      >
        <Icon name="IconFillFilter" size={20} color={iconPrimary} />
      </Touchable>
      <View style={tw('flex-1 items-end')}>
        <Text
          label={strings(from ? 'visualizer.date_range' : 'visualizer.latest_updated')}
          twClassName="text-contentSecondary dark:text-contentDarkSecondary"
        />
        <Text type={TextType.BodyMediumBold} label={dates.join(' - ') || '--'} numberOfLines={1} />
      </View>
      <GraphFilterSheet visible={isFiltering} onClose={() => setFiltering(false)} />
    </View>
  )
}
