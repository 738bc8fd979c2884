import { NavigationContext } from '@react-navigation/native'
import { createContext, useContext, useEffect, useState } from 'react'
import { appState } from '@/platform/appState'

/** False for what is kept behind another page in the same place. */
export const IsInFront = createContext(true)

/** Tells whether the view can be seen, at first and whenever that may have changed: app, page and tab are in front. */
export function useFront(tell: (isThere: boolean) => void) {
  const navigation = useContext(NavigationContext)
  const isInFront = useContext(IsInFront)
  useEffect(() => {
    const look = () => tell(isInFront && appState.isActive() && (navigation?.isFocused() ?? true))
    look()
    const ends = [appState.watch(look), navigation?.addListener('focus', look), navigation?.addListener('blur', look)]
    return () => ends.forEach((end) => end?.())
  }, [tell, navigation, isInFront])
}

/** Whether the view can be seen. Only what nobody looks at may push other things about. */
export function useIsSeen() {
  const [isSeen, setIsSeen] = useState(true)
  useFront(setIsSeen)
  return isSeen
}
