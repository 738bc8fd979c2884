import type { ColorValue } from 'react-native'
import { strings } from '@/i18n/strings'
import { Icon, type IconName } from '@/ui/icons/Icon'
import { Looping } from './Looping'
import { useAppColor } from '@/ui/theme/theme'

type Props = {
  icon?: IconName
  size?: number
  /** By default the primary icon colour. */
  color?: ColorValue
}

/** A turning icon for something that loads. With reduced motion it fades in and out. */
export function Spinner({ icon = 'IconThinSpinner', size = 24, color }: Props) {
  const colors = useAppColor()
  return (
    <Looping motion="turning" role="progressbar" aria-label={strings('spoken.loading')} style={{ width: size, height: size }}>
      <Icon name={icon} size={size} color={color ?? colors.iconPrimary} />
    </Looping>
  )
}
