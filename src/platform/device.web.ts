import type { Device } from './device.types'
import { simulator } from './simulator.web'

export const device: Device = {
  applicationId: simulator.get('applicationId'),
  buildNumber: simulator.get('buildNumber'),
  version: simulator.get('version'),
  locales: () => Array.from(navigator.languages),
}
