import { Icon, type IconName } from '@/ui/icons/Icon'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'

/** A button on top of the drawing. */
export function OverlayButton({ title, icon, onPress }: { title: string; icon?: IconName; onPress: () => void }) {
  const tw = useClasses()
  const { iconPrimary } = useAppColor()
  return (
    <Touchable onPress={onPress} style={tw('h-8 px-3 flex-row items-center gap-2 rounded-lg border bg-card border-line')}>
      {icon && <Icon name={icon} size={16} color={iconPrimary} />}
      <Text type={TextType.BodyMediumBold} label={title} />
    </Touchable>
  )
}
