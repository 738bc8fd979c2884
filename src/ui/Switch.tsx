import Animated from 'react-native-reanimated'
import { useClasses } from './theme/theme'
import { Touchable } from './Touchable'

type Props = {
  /** What a screen reader says. */
  label: string
  isOn: boolean
  onPress: () => void
  disabled?: boolean
}

/** Shows what holds: it moves when its owner says so, not when it is pressed. */
export function Switch({ label, isOn, onPress, disabled }: Props) {
  const tw = useClasses()
  const track = isOn ? 'bg-accentPrimary' : 'bg-bgSecondary dark:bg-bgDarkSecondary'
  return (
    <Touchable
      role="switch"
      aria-label={label}
      aria-checked={isOn}
      disabled={disabled}
      onPress={onPress}
      style={[tw(`rounded-full ${track}`), { width: 48, height: 28, padding: 2 }]}
    >
      <Animated.View
        style={[
          tw('w-6 h-6 rounded-full bg-alwaysLightPrimary'),
          { transform: [{ translateX: isOn ? 20 : 0 }] },
          { transitionProperty: 'transform', transitionDuration: 200 },
        ]}
      />
    </Touchable>
  )
}
