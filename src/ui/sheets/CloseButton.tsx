import Animated from 'react-native-reanimated'
import { strings } from '@/i18n/strings'
import { Icon } from '@/ui/icons/Icon'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'

/** Floats above a sheet. It is hidden while another sheet covers this one, or the user would see two of them. */
export function CloseButton({ isCovered, onPress }: { isCovered: boolean; onPress: () => void }) {
  const { iconPrimary } = useAppColor()
  const tw = useClasses()
  return (
    <Animated.View
      style={[tw('self-center mb-4'), { opacity: isCovered ? 0 : 1, transitionProperty: 'opacity', transitionDuration: 150 }]}
    >
      <Touchable
        aria-label={strings('browser.close')}
        onPress={onPress}
        style={tw('w-12 h-12 rounded-full items-center justify-center bg-card')}
      >
        <Icon name="IconXMark" color={iconPrimary} />
      </Touchable>
    </Animated.View>
  )
}
