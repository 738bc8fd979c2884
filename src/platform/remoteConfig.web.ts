import type { RemoteConfig } from './remoteConfig.types'
import { simulator } from './simulator.web'

export const remoteConfig: RemoteConfig = {
  async fetch() {
    if (!simulator.get('online')) throw new Error('There is no connection')
    return simulator.get('remoteConfig')
  },
}
