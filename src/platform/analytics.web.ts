import type { Analytics } from './analytics.types'
import { simulator } from './simulator.web'

export const analytics: Analytics = {
  screen: (route) => void simulator.events.push({ service: 'analytics', name: 'screen_view', data: { route } }),
  event: (name, data) => void simulator.events.push({ service: 'analytics', name, data }),
}
