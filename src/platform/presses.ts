import type { GestureResponderEvent } from 'react-native'

/** So long after a press its page may still do what it was for: many ask their server first. Browsers wait as long. */
const LASTING_MS = 5000
/** A finger that has moved further was scrolling. */
const STILL_POINTS = 10

type Touch = { nativeEvent: Pick<GestureResponderEvent['nativeEvent'], 'pageX' | 'pageY'> }

/** Tells what the reader of a web page has pressed for from what its scripts do by themselves. */
export class Presses {
  private start?: Touch
  private at = -Infinity

  begin(touch: Touch) {
    this.start = touch
  }

  end({ nativeEvent: { pageX, pageY } }: Touch) {
    const { pageX: x = Infinity, pageY: y = Infinity } = this.start?.nativeEvent ?? {}
    if (Math.hypot(pageX - x, pageY - y) <= STILL_POINTS) this.at = Date.now()
  }

  /** Whether there was one lately. It is good for one thing. */
  take() {
    const isFresh = Date.now() - this.at < LASTING_MS
    this.at = -Infinity
    return isFresh
  }
}
