import { fetchAndActivate, getAll, getRemoteConfig } from '@react-native-firebase/remote-config'
import type { RemoteConfig } from './remoteConfig.types'

export const remoteConfig: RemoteConfig = {
  async fetch() {
    const service = getRemoteConfig()
    service.settings = { ...service.settings, minimumFetchIntervalMillis: 10_000 } // What it gives is a copy.
    await fetchAndActivate(service)
    return Object.fromEntries(Object.entries(getAll(service)).map(([key, value]) => [key, value.asString()]))
  },
}
