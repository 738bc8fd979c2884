import { useState } from 'react'
import { isMoveOwed, moveFromOlderVersion } from '@/data/saved/olderVersion'
import { crashReporter } from '@/platform/crashReporter'
import { keyValueStore } from '@/platform/keyValueStore'
import { olderStore } from '@/platform/olderStore'
import { startStore } from './start'

type Started = ReturnType<typeof startStore>

// One process has one store, however often the root is drawn.
let started: Started | undefined
const start = () => (started ??= startStore())

async function moveAndStart() {
  await moveFromOlderVersion(olderStore, keyValueStore)
  return start()
}

/**
 * The store. Nothing while the data of an earlier version are being taken over; `retry` when that has failed. The app
 * must not go on without them: it would make a new wallet in place of the old one.
 */
export function useStore(): { started?: Started; retry?: () => void } {
  const [state, setState] = useState<{ started?: Started; retry?: () => void }>(() => {
    if (!isMoveOwed(keyValueStore)) return { started: start() }
    void move()
    return {}
  })
  async function move() {
    try {
      setState({ started: await moveAndStart() })
    } catch (failure) {
      crashReporter.error(failure as Error)
      setState({
        retry: () => {
          setState({})
          void move()
        },
      })
    }
  }
  return state
}
