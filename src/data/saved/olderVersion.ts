import type { KeyValueStore } from '@/platform/keyValueStore.types'
import type { OlderStore } from '@/platform/olderStore.types'
import { SAVED_STATE } from '@/store/saving'

/** Where the earlier version kept its whole state: one JSON text in which each slice is a JSON text of its own. */
const OLD_STATE = 'persist:root'
const STATE_MOVED = 'hasMigratedReduxPersistFromAsyncStorage'
const KEYS_MOVED = 'hasMigratedFromAsyncStorage'

/** Whether the earlier version's data may still have to be taken over. A saved state means that its state has been. */
export const isMoveOwed = (fast: KeyValueStore) =>
  !fast.getBoolean(KEYS_MOVED) || !(fast.getBoolean(STATE_MOVED) || fast.getString(SAVED_STATE))

function parse(text: string) {
  try {
    return JSON.parse(text)
  } catch {
    throw new Error('The older state is damaged') // The reader of JSON quotes what it cannot read.
  }
}

/**
 * Takes over what the earlier version has stored, before anything is saved by this one. It fails as a whole when
 * something cannot be read, changes nothing that it has not moved, and can be run again.
 */
export async function moveFromOlderVersion(older: OlderStore, fast: KeyValueStore) {
  if (!fast.getBoolean(STATE_MOVED) && !fast.getString(SAVED_STATE)) {
    const text = await older.get(OLD_STATE)
    if (text) {
      const slices = Object.entries(parse(text) as Record<string, string>)
      fast.set(SAVED_STATE, JSON.stringify(Object.fromEntries(slices.map(([name, slice]) => [name, parse(slice)]))))
    }
  }
  fast.set(STATE_MOVED, true)

  for (const key of await older.keys()) {
    if (key === OLD_STATE) continue
    const text = await older.get(key)
    if (text === null) continue
    fast.set(key, text)
    await older.remove(key)
  }
  fast.set(KEYS_MOVED, true)
}

/** The old state names its accounts by their phrases. It goes once this version's own copy has been saved and read back. */
export async function forgetOlderState(older: OlderStore, fast: KeyValueStore) {
  if (fast.getString(SAVED_STATE) && (await older.get(OLD_STATE)) !== null) await older.remove(OLD_STATE)
}
