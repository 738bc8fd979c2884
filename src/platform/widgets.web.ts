import { simulator } from './simulator.web'
import { textOf, type Widgets } from './widgets.types'

const shared = new Map<string, string>()

export const widgets: Widgets = {
  reload: () => void simulator.events.push({ service: 'widgets', name: 'reload' }),
  getItem: async (key, fallback = '') => shared.get(key) || fallback,
  async setItem(key, value) {
    shared.set(key, textOf(value))
    return true
  },
}
