import { useSyncExternalStore } from 'react'
import { appState } from '@/platform/appState'

const LOOK_MS = 20_000

/** A text that changes with the time alone, such as "5 minutes": nothing else would draw it again. */
export const useAsTimePasses = (text: () => string) => useSyncExternalStore(watchTime, text)

/** One clock for all texts, so that those of a page are drawn in one turn. */
const looks = new Set<() => void>()
const lookAll = () => looks.forEach((look) => look())
let stop = () => {}

function watchTime(look: () => void) {
  if (!looks.size) {
    const timer = setInterval(lookAll, LOOK_MS)
    const unwatch = appState.watch(lookAll)
    stop = () => {
      clearInterval(timer)
      unwatch()
    }
  }
  looks.add(look)
  return () => {
    looks.delete(look)
    if (!looks.size) stop()
  }
}
