import { useEffect, useState } from 'react'
import { Keyboard, Platform } from 'react-native'

// The earliest events of each system: iOS reports the keyboard before it moves, Android only afterwards.
const [show, hide] =
  Platform.OS === 'ios' ? (['keyboardWillShow', 'keyboardWillHide'] as const) : (['keyboardDidShow', 'keyboardDidHide'] as const)

/** Whether the keyboard is open, and its height: 0 while it is closed. */
export function useKeyboardVisible() {
  const [keyboard, setKeyboard] = useState(() => {
    const isKeyboardVisible = Keyboard.isVisible()
    return { isKeyboardVisible, keyboardHeight: isKeyboardVisible ? (Keyboard.metrics()?.height ?? 0) : 0 }
  })
  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener(show, (event) =>
        setKeyboard({ isKeyboardVisible: true, keyboardHeight: event.endCoordinates.height }),
      ),
      Keyboard.addListener(hide, () => setKeyboard({ isKeyboardVisible: false, keyboardHeight: 0 })),
    ]
    return () => subscriptions.forEach((subscription) => subscription.remove())
  }, [])
  return keyboard
}
