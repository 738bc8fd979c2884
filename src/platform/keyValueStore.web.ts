import type { KeyValueStore } from './keyValueStore.types'
import { simulator } from './simulator.web'

// The older store lies in the same browser storage: each has a prefix of its own.
const place = (key: string) => `fast:${key}`

export const keyValueStore: KeyValueStore = {
  getString: (key) => localStorage.getItem(place(key)) ?? undefined,
  getBoolean: (key) => ({ true: true, false: false })[localStorage.getItem(place(key)) ?? ''],
  set(key, value) {
    if (simulator.get('storage') === 'full') throw new Error('The phone has no space left.')
    localStorage.setItem(place(key), String(value))
  },
  remove: (key) => localStorage.removeItem(place(key)),
}
