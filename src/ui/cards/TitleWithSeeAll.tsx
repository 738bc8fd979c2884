import { type StyleProp, View, type ViewStyle } from 'react-native'
import { strings } from '@/i18n/strings'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'

type Props = { title: string; onSeeAllClick?: () => void; style?: StyleProp<ViewStyle> }

/** The heading of a section that shows only the first few items of a list. */
export function TitleWithSeeAll({ title, onSeeAllClick, style }: Props) {
  const tw = useClasses()
  return (
    <View style={[tw('px-4 py-3 flex-row items-center justify-between gap-3'), style]}>
      <Text role="heading" type={TextType.HeadingXLarge} numberOfLines={1} twClassName="shrink" label={title} />
      {onSeeAllClick && (
        <Touchable onPress={onSeeAllClick}>
          <Text type={TextType.BodyLarge} twClassName="text-secondary" label={strings('home.see_all')} />
        </Touchable>
      )}
    </View>
  )
}
