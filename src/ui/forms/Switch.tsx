import Animated from 'react-native-reanimated'
import { useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'

type Props = {
  /** What a screen reader says. */
  label: string
  isOn: boolean
  onPress: () => void
  disabled?: boolean
}

/** A controlled switch: it moves when `isOn` changes, not when it is pressed. A disabled switch looks off. */
export function Switch({ label, disabled, onPress, ...props }: Props) {
  const tw = useClasses()
  const isOn = props.isOn && !disabled
  const off = disabled ? 'bg-quiet' : 'bg-line'
  const thumb = disabled ? 'bg-contentSecondary dark:bg-contentDarkSecondary' : 'bg-alwaysLightPrimary'
  return (
    <Touchable
      role="switch"
      aria-label={label}
      aria-checked={isOn}
      disabled={disabled}
      onPress={onPress}
      style={[tw(`rounded-full ${isOn ? 'bg-accentPrimary' : off}`), { width: 48, height: 28, padding: 2 }]}
    >
      <Animated.View
        style={[
          tw(`w-6 h-6 rounded-full ${thumb}`),
          { transform: [{ translateX: isOn ? 20 : 0 }] },
          { transitionProperty: 'transform', transitionDuration: 200 },
        ]}
      />
    </Touchable>
  )
}
