import { Icon, type IconName } from '@/ui/icons/Icon'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'

type Props = {
  icon: IconName
  title: string
  onPress: () => void
  /** Makes the row smaller, for two warnings side by side. */
  isHalf?: boolean
}

/** A warning that the user's coins are at risk. Pressing it opens the page that solves the problem. */
export function WarningRow({ icon, title, onPress, isHalf = false }: Props) {
  const tw = useClasses()
  const { iconSecondary, criticalPrimary } = useAppColor()
  return (
    <Touchable
      aria-label={title}
      onPress={onPress}
      style={tw(`min-h-8 py-1 px-2 flex-row items-center rounded-lg bg-criticalSecondary ${isHalf ? 'flex-1 gap-1' : 'gap-2'}`)}
    >
      <Icon name={icon} size={20} color={criticalPrimary} />
      <Text type={isHalf ? TextType.BodySmall : TextType.BodyMedium} label={title} numberOfLines={2} twClassName="flex-1" />
      <Icon name="IconArrowRight" size={isHalf ? 16 : 20} color={iconSecondary} />
    </Touchable>
  )
}
