import { View } from 'react-native'
import { strings } from '@/i18n/strings'
import { Icon } from '@/ui/icons/Icon'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'

/** The label of a bell for screen readers. It names the target, because a page can have many bells. */
export const bellName = (hasAlert: boolean, target: string) =>
  `${strings(hasAlert ? 'notification.edit_alert' : 'notification.set_alert')}: ${target}`

type Props = { edited: boolean } & ({ target: string; onPress: () => void } | { onPress?: undefined })

/** A bell for a target without an alert, a pencil for one with an alert. Without `onPress` it is only a picture. */
export function SetAlertIcon({ edited, ...button }: Props) {
  const tw = useClasses()
  const { iconPrimary } = useAppColor()
  const surface = edited ? 'bg-quiet' : 'bg-accentPrimary'
  const look = tw(`w-8 h-8 rounded-full items-center justify-center ${surface}`)
  const icon = <Icon name={edited ? 'IconPencil' : 'IconFillBellPlusMark'} size={20} color={edited ? iconPrimary : 'white'} />
  if (!button.onPress) return <View style={look}>{icon}</View>
  return (
    <Touchable aria-label={bellName(edited, button.target)} onPress={button.onPress} style={look}>
      {icon}
    </Touchable>
  )
}
