import { createMMKV } from 'react-native-mmkv'
import type { KeyValueStore } from './keyValueStore.types'

// A phone that dies while it writes leaves a damaged file. The usual answer to that is an empty store, without the wallet.
const storage = createMMKV({ id: 'mmkv.default', recoveryStrategy: 'recover-on-error' })

export const keyValueStore: KeyValueStore = {
  getString: (key) => storage.getString(key),
  getBoolean: (key) => storage.getBoolean(key),
  set: (key, value) => storage.set(key, value),
  remove: (key) => void storage.remove(key),
}
