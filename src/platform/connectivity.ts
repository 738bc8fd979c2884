import NetInfo, { type NetInfoState } from '@react-native-community/netinfo'
import type { Connectivity } from './connectivity.types'

/**
 * Undefined while the state is unknown. Android then reports `isConnected: false`, both right after the start and for kinds of
 * networks that the library does not know, such as USB.
 */
const connectionOf = ({ type, isConnected }: NetInfoState) => (type === 'unknown' ? undefined : (isConnected ?? undefined))

export const connectivity: Connectivity = {
  watch: (listener) =>
    NetInfo.addEventListener((state) => {
      const isOnline = connectionOf(state)
      if (isOnline !== undefined) listener(isOnline)
    }),
  isOnline: () =>
    NetInfo.fetch().then(
      (state) => connectionOf(state) ?? true,
      () => false,
    ),
}
