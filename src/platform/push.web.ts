import type { Push } from './push.types'
import { simulator } from './simulator.web'

export const push: Push = {
  start: (applicationId) => void simulator.events.push({ service: 'push', name: 'start', data: { applicationId } }),
  phoneId: async () => simulator.get('pushId'),
  askPermission: async () => simulator.get('notifications') === 'granted',
  isDenied: async () => simulator.get('notifications') === 'denied',
  openPressed: () => void simulator.events.push({ service: 'push', name: 'openPressed' }),
  clear: () => void simulator.events.push({ service: 'push', name: 'clear' }),
}
