import { useState } from 'react'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { strings } from '@/i18n/strings'
import { datesOf } from '@/screens/graphs/GraphCard'
import { Icon, type IconName } from '@/ui/icons/Icon'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { AppColors } from '@/ui/theme/palette'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'
import { GraphChips } from './GraphChips'
import { GraphFilterSheet } from './GraphFilterSheet'
import { useGraphPage, useIsCreator } from './graphPage'
import { CreateSheet } from './sheets/CreateSheet'
import { PropertiesSheet } from './sheets/PropertiesSheet'

/** The date range of the graph, and buttons for its filter, its properties and a new graph. */
export function BottomBar() {
  const tw = useClasses()
  const { bottom } = useSafeAreaInsets()
  const graph = useGraphPage((state) => state.graph)
  const isCreator = useIsCreator()
  const [open, setOpen] = useState<'filter' | 'properties' | 'create'>()
  const close = () => setOpen(undefined)
  if (!graph) return null
  const { label, dates } = datesOf(graph)
  return (
    <View style={tw('border-t border-line')}>
      <GraphChips />
      <View style={[tw('px-4 pt-3 flex-row gap-3 items-center'), { paddingBottom: 12 + bottom }]}>
        <Square icon="IconFillFilter" label={strings('visualizer.filter')} onPress={() => setOpen('filter')} />
        <View style={tw('flex-1 items-end')}>
          <Text label={label} twClassName="text-right text-secondary" />
          <Text type={TextType.BodyMediumBold} label={dates} numberOfLines={1} />
        </View>
        {isCreator && (
          <Square icon="IconSetting" label={strings('visualizer.visualizer_properties')} onPress={() => setOpen('properties')} />
        )}
        <Square
          isMain
          icon="IconFillPlusMarkCircle"
          label={strings('visualizer.create_visualizer')}
          onPress={() => setOpen('create')}
        />
      </View>
      <GraphFilterSheet visible={open === 'filter'} onClose={close} />
      <PropertiesSheet visible={open === 'properties'} onClose={close} />
      <CreateSheet visible={open === 'create'} onClose={close} />
    </View>
  )
}

type SquareProps = { icon: IconName; label: string; onPress: () => void; isMain?: boolean }

function Square({ icon, label, onPress, isMain }: SquareProps) {
  const tw = useClasses()
  const { iconPrimary } = useAppColor()
  const ground = isMain ? 'bg-accentPrimary' : 'bg-quiet'
  return (
    <Touchable aria-label={label} onPress={onPress} style={tw(`w-10 h-10 items-center justify-center rounded-lg ${ground}`)}>
      <Icon name={icon} size={20} color={isMain ? AppColors.alwaysLightPrimary : iconPrimary} />
    </Touchable>
  )
}
