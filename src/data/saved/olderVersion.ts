import type { KeyValueStore } from '@/platform/keyValueStore.types'
import type { OlderStore } from '@/platform/olderStore.types'
import { SAVED_STATE } from '@/store/saving'

/** The earlier version kept its whole state under this key: one JSON text in which each slice is a JSON text of its own. */
const OLD_STATE = 'persist:root'
const STATE_MOVED = 'hasMigratedReduxPersistFromAsyncStorage'
const KEYS_MOVED = 'hasMigratedFromAsyncStorage'

/**
 * Whether data of the earlier version may still have to be migrated. If this version has a saved state, the earlier state has
 * been migrated already.
 */
export const isMigrationDue = (fast: KeyValueStore) =>
  !fast.getBoolean(KEYS_MOVED) || !(fast.getBoolean(STATE_MOVED) || fast.getString(SAVED_STATE))

function parse(text: string) {
  try {
    return JSON.parse(text)
  } catch {
    throw new Error('The older state is damaged') // The error of JSON.parse would quote the text, which holds secret phrases.
  }
}

/**
 * Migrates the data of the earlier version, before this version saves anything. Rejects when something cannot be read. Data is
 * removed only after it has been copied, so the migration can run again.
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

/**
 * The old state contains secret phrases, as the ids of its accounts. It is removed after this version has saved its own copy and
 * read it back.
 */
export async function forgetOlderState(older: OlderStore, fast: KeyValueStore) {
  if (fast.getString(SAVED_STATE) && (await older.get(OLD_STATE)) !== null) await older.remove(OLD_STATE)
}
