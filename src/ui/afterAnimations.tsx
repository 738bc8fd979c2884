import { type ComponentType, useEffect, useState } from 'react'
import { LoadingView } from './LoadingView'

/** At the latest then: a phone may never come to rest. */
const longestMs = 400

/**
 * A screen that is built when the phone has a moment, so that what brought it in stays smooth. Until then its
 * placeholder stands there.
 */
export function afterAnimations<Props extends object>(Screen: ComponentType<Props>, Placeholder: ComponentType = LoadingView) {
  return function Later(props: Props) {
    const [isReady, setIsReady] = useState(false)
    useEffect(() => {
      const waiting = requestIdleCallback(() => setIsReady(true), { timeout: longestMs })
      return () => cancelIdleCallback(waiting)
    }, [])
    return isReady ? <Screen {...props} /> : <Placeholder />
  }
}
