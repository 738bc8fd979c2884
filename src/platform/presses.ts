import type { GestureResponderEvent } from 'react-native'

/** How long after a press a page may still open another app. Many pages ask their server first. Browsers allow the same time. */
const ACTIVE_MS = 5000
/** When the finger moves further than this, the user is scrolling. */
const MAX_MOVE = 10

type Touch = { nativeEvent: Pick<GestureResponderEvent['nativeEvent'], 'pageX' | 'pageY'> }

/**
 * Tells links that the user has pressed from those that a page's scripts open by themselves. Browsers call it user activation.
 */
export class Presses {
  private start?: Touch
  private at = -Infinity

  begin(touch: Touch) {
    this.start = touch
  }

  end({ nativeEvent: { pageX, pageY } }: Touch) {
    const { pageX: x = Infinity, pageY: y = Infinity } = this.start?.nativeEvent ?? {}
    if (Math.hypot(pageX - x, pageY - y) <= MAX_MOVE) this.at = Date.now()
  }

  /** Whether the user has pressed recently. Each press counts only once. */
  take() {
    const isFresh = Date.now() - this.at < ACTIVE_MS
    this.at = -Infinity
    return isFresh
  }
}
