import { useSyncExternalStore } from 'react'
import { appState } from '@/platform/appState'

const LOOK_MS = 20_000

/** A text that changes with the time alone, such as "5 minutes": nothing else would draw it again. */
export const useAsTimePasses = (text: () => string) => useSyncExternalStore(watchTime, text)

function watchTime(look: () => void) {
  const timer = setInterval(look, LOOK_MS)
  const unwatch = appState.watch(look)
  return () => {
    clearInterval(timer)
    unwatch()
  }
}
