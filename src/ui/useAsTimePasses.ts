import { useSyncExternalStore } from 'react'
import { appState } from '@/platform/appState'

const INTERVAL_MS = 20_000

/** For a text that changes only with time, such as "5 minutes": renders the view again when it has changed. */
export const useAsTimePasses = (text: () => string) => useSyncExternalStore(watchTime, text)

/** One timer for all texts, so that those of a page change in the same render. */
const listeners = new Set<() => void>()
const callAll = () => listeners.forEach((listener) => listener())
let stop = () => {}

function watchTime(listener: () => void) {
  if (!listeners.size) {
    const timer = setInterval(callAll, INTERVAL_MS)
    const unwatch = appState.watch(callAll)
    stop = () => {
      clearInterval(timer)
      unwatch()
    }
  }
  listeners.add(listener)
  return () => {
    listeners.delete(listener)
    if (!listeners.size) stop()
  }
}
