import type { Device } from './device.types'
import { simulator } from './simulator.web'

const KEY = 'deviceId'
const uniqueId = localStorage.getItem(KEY) ?? crypto.randomUUID()
localStorage.setItem(KEY, uniqueId)

export const device: Device = {
  uniqueId: async () => uniqueId,
  clientType: 0,
  applicationId: simulator.get('applicationId'),
  buildNumber: simulator.get('buildNumber'),
  version: simulator.get('version'),
  locales: () => Array.from(navigator.languages),
}
