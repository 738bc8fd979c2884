import { useSyncExternalStore } from 'react'
import { isMigrationDue, moveFromOlderVersion } from '@/data/saved/olderVersion'
import { crashReporter } from '@/platform/crashReporter'
import { keyValueStore } from '@/platform/keyValueStore'
import { olderStore } from '@/platform/olderStore'
import { startStore } from './start'

export type Started = ReturnType<typeof startStore>

/**
 * `started` is set once the store has started, and `retry` when the start has failed. Neither is set while the data of an earlier
 * version is being migrated.
 */
type Start = { started?: Started; retry?: () => void }

let state: Start = {}
const listeners = new Set<() => void>()
function show(next: Start) {
  state = next
  for (const listener of listeners) listener()
}

async function start() {
  try {
    const started = startStore()
    await started.isSpeaking
    show({ started })
  } catch (failure) {
    fail(failure as Error)
  }
}
function fail(failure: Error) {
  crashReporter.error(failure)
  show({ retry: begin })
}

/**
 * Starts the store, after migrating the data of an earlier version if there is any. Without this data, the app would create a
 * new wallet.
 */
export function begin() {
  if (!isMigrationDue(keyValueStore)) return void start()
  show({})
  moveFromOlderVersion(olderStore, keyValueStore).then(start, fail)
}

const watch = (listener: () => void) => {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}
export const useStore = () => useSyncExternalStore(watch, () => state)
