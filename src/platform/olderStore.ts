import AsyncStorage from '@react-native-async-storage/async-storage'
import type { OlderStore } from './olderStore.types'

export const olderStore: OlderStore = {
  keys: () => AsyncStorage.getAllKeys(),
  get: (key) => AsyncStorage.getItem(key),
  set: (key, text) => AsyncStorage.setItem(key, text),
  remove: (key) => AsyncStorage.removeItem(key),
}
