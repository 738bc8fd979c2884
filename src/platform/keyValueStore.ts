import { createMMKV } from 'react-native-mmkv'
import type { KeyValueStore } from './keyValueStore.types'

const storage = createMMKV()

export const keyValueStore: KeyValueStore = {
  getString: (key) => storage.getString(key),
  getBoolean: (key) => storage.getBoolean(key),
  set: (key, value) => storage.set(key, value),
  remove: (key) => void storage.remove(key),
}
