import NetInfo, { type NetInfoState } from '@react-native-community/netinfo'
import type { Connectivity } from './connectivity.types'

/** Nothing while the system is still finding out: Android says then that there is none, as it does of a cable. */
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
