import { delay } from 'es-toolkit'
import { useState } from 'react'
import { AccessibilityInfo, type GestureResponderEvent } from 'react-native'
import { Presses } from './presses'

/** A phone may tell of the press a moment after what it has led to. */
const TOLD_MS = 100

/** For the view of a web page, which gets `touches`: its scripts, redirects and frames open nothing elsewhere by themselves. */
export function usePresses() {
  const [presses] = useState(() => new Presses())
  return {
    touches: {
      onTouchStart: (touch: GestureResponderEvent) => presses.begin(touch),
      onTouchEnd: (touch: GestureResponderEvent) => presses.end(touch),
    },
    /** With a screen reader pages are pressed without a touch. */
    ifPressed: async (leave: () => void) => {
      await delay(TOLD_MS)
      if (presses.take() || (await AccessibilityInfo.isScreenReaderEnabled())) leave()
    },
  }
}
