import { View } from 'react-native'
import { Icon, type IconName } from '@/ui/icons/Icon'
import { Switch } from './Switch'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'

type Props = { icon?: IconName; title: string; isOn: boolean; onPress: () => void; disabled?: boolean }

/** A setting that is on or off. Only the switch itself can be pressed. */
export function SwitchRow({ icon, title, ...control }: Props) {
  const tw = useClasses()
  const { iconPrimary } = useAppColor()
  return (
    <View style={tw('py-2 flex-row items-center gap-3 min-h-14')}>
      {icon && <Icon name={icon} size={25} color={iconPrimary} />}
      <Text type={TextType.BodyLarge} label={title} twClassName="flex-1" />
      <Switch label={title} {...control} />
    </View>
  )
}
