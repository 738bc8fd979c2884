import { AccessibilityInfo, BackHandler, Keyboard, TextInput } from 'react-native'
import type { Modality } from './modality.types'

export const modality: Modality = {
  watchBack: (back) => {
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      back()
      return true
    })
    return () => subscription.remove()
  },
  // Without a heading, the screen reader itself returns to where it was.
  focusOn: (heading) => {
    if (heading) AccessibilityInfo.sendAccessibilityEvent(heading, 'focus')
  },
  endTyping: () => Keyboard.dismiss(),
  announce: (text) => AccessibilityInfo.announceForAccessibility(text),
  isTyping: () => Boolean(TextInput.State.currentlyFocusedInput()),
}
