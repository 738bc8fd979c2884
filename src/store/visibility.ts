import { NavigationContext } from '@react-navigation/native'
import { createContext, useContext, useEffect, useMemo, useState } from 'react'
import { Observable } from '@/lib/observable'
import { appState } from '@/platform/appState'

type Place = {
  isInFront: () => boolean
  /** Calls the listener whenever `isInFront` may have changed. Returns the function that unsubscribes. */
  watch: (listener: () => void) => () => void
}

/**
 * Tells whether the tab or page around a view is in front. The context value never changes, so switching tabs does not render
 * the content again.
 */
export const VisibilityContext = createContext<Place>({ isInFront: () => true, watch: () => () => {} })

/** The context value for everything inside one of several tabs or pages. */
export function useVisibility(isInFront: boolean) {
  const around = useContext(VisibilityContext)
  const [page] = useState(() => new Observable({ isInFront }))
  useEffect(() => page.update({ isInFront }), [page, isInFront])
  return useMemo(() => placeIn(around, page), [around, page])
}

const placeIn = (around: Place, page: Observable<{ isInFront: boolean }>): Place => ({
  isInFront: () => page.value.isInFront && around.isInFront(),
  watch(listener) {
    const unsubscribes = [page.subscribe(listener), around.watch(listener)]
    return () => unsubscribes.forEach((unsubscribe) => unsubscribe())
  },
})

/**
 * Calls `onChange` on mount, and whenever the view may have become visible or hidden. It is visible while its app, page and tab
 * are in front.
 */
export function useOnVisibilityChange(onChange: (isVisible: boolean) => void) {
  const navigation = useContext(NavigationContext)
  const place = useContext(VisibilityContext)
  useEffect(() => {
    const check = () => onChange(place.isInFront() && appState.isActive() && (navigation?.isFocused() ?? true))
    check()
    const unsubscribes = [
      appState.watch(check),
      place.watch(check),
      navigation?.addListener('focus', check),
      navigation?.addListener('blur', check),
    ]
    return () => unsubscribes.forEach((unsubscribe) => unsubscribe?.())
  }, [onChange, navigation, place])
}

/** Whether the view is visible. While it is not, it may change its height without anything jumping on the screen. */
export function useIsVisible() {
  const [isSeen, setIsSeen] = useState(true)
  useOnVisibilityChange(setIsSeen)
  return isSeen
}
