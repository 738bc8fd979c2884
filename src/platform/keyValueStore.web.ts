import type { KeyValueStore } from './keyValueStore.types'
import { simulator } from './simulator.web'

// olderStore.web.ts uses localStorage too, so each store has its own prefix.
const prefixed = (key: string) => `fast:${key}`

export const keyValueStore: KeyValueStore = {
  getString: (key) => localStorage.getItem(prefixed(key)) ?? undefined,
  getBoolean: (key) => ({ true: true, false: false })[localStorage.getItem(prefixed(key)) ?? ''],
  set(key, value) {
    if (simulator.get('storage') === 'full') throw new Error('The phone has no space left.')
    localStorage.setItem(prefixed(key), String(value))
  },
  remove: (key) => localStorage.removeItem(prefixed(key)),
}
