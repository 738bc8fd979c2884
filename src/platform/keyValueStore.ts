import { createMMKV } from 'react-native-mmkv'
import type { KeyValueStore } from './keyValueStore.types'

// A phone that shuts down during a write leaves a damaged file. By default MMKV would then start with an empty store, and the
// wallet would be lost.
const storage = createMMKV({ id: 'mmkv.default', recoveryStrategy: 'recover-on-error' })

export const keyValueStore: KeyValueStore = {
  getString: (key) => storage.getString(key),
  getBoolean: (key) => storage.getBoolean(key),
  set: (key, value) => storage.set(key, value),
  remove: (key) => void storage.remove(key),
}
