import { type ComponentType, createContext, useContext, useEffect, useState } from 'react'
import { LoadingView } from './LoadingView'

/** True while the first slides cover the app: what they cover can be built at once. */
export const IsCovered = createContext(false)

/** At the latest then: the phone may never come to rest. */
const longest = 400

/** A screen that is built when the phone has a moment, so that what brought it in stays smooth. Until then its placeholder stands there. */
export function afterAnimations<Props extends object>(Screen: ComponentType<Props>, Placeholder: ComponentType = LoadingView) {
  return function Later(props: Props) {
    const isCovered = useContext(IsCovered)
    const [isReady, setIsReady] = useState(false)
    useEffect(() => {
      const waiting = requestIdleCallback(() => setIsReady(true), { timeout: longest })
      return () => cancelIdleCallback(waiting)
    }, [])
    return isReady || isCovered ? <Screen {...props} /> : <Placeholder />
  }
}
