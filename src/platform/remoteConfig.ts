import { fetchAndActivate, getAll, getRemoteConfig } from '@react-native-firebase/remote-config'
import type { RemoteConfig } from './remoteConfig.types'

export const remoteConfig: RemoteConfig = {
  async fetch() {
    const service = getRemoteConfig()
    // `settings` returns a copy, so setting a field of it would have no effect.
    service.settings = { ...service.settings, minimumFetchIntervalMillis: 10_000 }
    await fetchAndActivate(service)
    return Object.fromEntries(Object.entries(getAll(service)).map(([key, value]) => [key, value.asString()]))
  },
}
