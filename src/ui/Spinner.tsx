import type { ColorValue } from 'react-native'
import Animated, { useReducedMotion } from 'react-native-reanimated'
import { Icon, type IconName } from './icons/Icon'
import { spoken } from './spoken'
import { useAppColor } from './theme/theme'

type Props = {
  icon?: IconName
  size?: number
  /** That of icons in the text's colour, unless it is given. */
  color?: ColorValue
}

/** Turns as long as it is there. Where the user wants no motion it fades in and out. */
export function Spinner({ icon = 'IconThinSpinner', size = 24, color }: Props) {
  const colors = useAppColor()
  const isCalm = useReducedMotion()
  return (
    <Animated.View
      role="progressbar"
      aria-label={spoken('loading')}
      style={{
        width: size,
        height: size,
        animationName: isCalm ? { to: { opacity: 0.3 } } : { to: { transform: [{ rotate: '360deg' }] } },
        animationDuration: isCalm ? '1200ms' : '500ms',
        animationDirection: isCalm ? 'alternate' : 'normal',
        animationTimingFunction: isCalm ? 'ease-in-out' : 'linear',
        animationIterationCount: 'infinite',
      }}
    >
      <Icon name={icon} size={size} color={color ?? colors.iconPrimary} />
    </Animated.View>
  )
}
