import { NavigationContext } from '@react-navigation/native'
import { createContext, useContext, useEffect, useMemo, useState } from 'react'
import { Observable } from '@/lib/observable'
import { appState } from '@/platform/appState'

type Place = {
  isInFront: () => boolean
  /** Calls whenever that may have changed. Gives the function that ends it. */
  watch: (look: () => void) => () => void
}

/** Where a view stands: alone, or in one of several pages that take turns. It stays as it is then: nothing is drawn again. */
export const PlaceContext = createContext<Place>({ isInFront: () => true, watch: () => () => {} })

/** The place that a page makes for all that is in it. */
export function usePlace(isInFront: boolean) {
  const around = useContext(PlaceContext)
  const [page] = useState(() => new Observable({ isInFront }))
  useEffect(() => page.update({ isInFront }), [page, isInFront])
  return useMemo(() => placeIn(around, page), [around, page])
}

const placeIn = (around: Place, page: Observable<{ isInFront: boolean }>): Place => ({
  isInFront: () => page.value.isInFront && around.isInFront(),
  watch(look) {
    const ends = [page.subscribe(look), around.watch(look)]
    return () => ends.forEach((end) => end())
  },
})

/** Tells whether the view can be seen, at first and whenever that may have changed: app, page and tab are in front. */
export function useFront(tell: (isThere: boolean) => void) {
  const navigation = useContext(NavigationContext)
  const place = useContext(PlaceContext)
  useEffect(() => {
    const look = () => tell(place.isInFront() && appState.isActive() && (navigation?.isFocused() ?? true))
    look()
    const ends = [
      appState.watch(look),
      place.watch(look),
      navigation?.addListener('focus', look),
      navigation?.addListener('blur', look),
    ]
    return () => ends.forEach((end) => end?.())
  }, [tell, navigation, place])
}

/** Whether the view can be seen. Only what nobody looks at may push other things about. */
export function useIsSeen() {
  const [isSeen, setIsSeen] = useState(true)
  useFront(setIsSeen)
  return isSeen
}
