import NetInfo from '@react-native-community/netinfo'
import type { Connectivity } from './connectivity.types'

export const connectivity: Connectivity = {
  // null: the system is still finding out, so nothing is said yet.
  watch: (listener) => NetInfo.addEventListener(({ isConnected }) => isConnected !== null && listener(isConnected)),
  isOnline: async () => Boolean((await NetInfo.fetch().catch(() => undefined))?.isConnected),
}
