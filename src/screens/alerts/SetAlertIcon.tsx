import { View } from 'react-native'
import { strings } from '@/i18n/strings'
import { Icon } from '@/ui/icons/Icon'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'

/** What a screen reader says of a bell: on a page with many, whose it is. */
export const bellName = (hasAlert: boolean, target: string) =>
  `${strings(hasAlert ? 'notification.edit_alert' : 'notification.set_alert')}: ${target}`

type Props = { edited: boolean } & ({ target: string; onPress: () => void } | { onPress?: undefined })

/** A bell for what has no alert yet, a pencil for what has one. Without `onPress` it is a mark on something that is pressed. */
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
