import { delay } from 'es-toolkit'
import { useState } from 'react'
import { AccessibilityInfo, type GestureResponderEvent } from 'react-native'
import { Presses } from './presses'

/** How long to wait for the press, which a phone may report slightly later than the navigation that it caused. */
const TOUCH_DELAY_MS = 100

/**
 * Lets a web page open other apps only after a press by the user, not by its scripts, redirects or frames. Pass `touches` to the
 * web view as props.
 */
export function usePresses() {
  const [presses] = useState(() => new Presses())
  return {
    touches: {
      onTouchStart: (touch: GestureResponderEvent) => presses.begin(touch),
      onTouchEnd: (touch: GestureResponderEvent) => presses.end(touch),
    },
    /** Calls `leave` if the user has just pressed. With a screen reader it always does, as presses then cause no touch events. */
    ifPressed: async (leave: () => void) => {
      await delay(TOUCH_DELAY_MS)
      if (presses.take() || (await AccessibilityInfo.isScreenReaderEnabled())) leave()
    },
  }
}
