import type { Links } from './links.types'
import { simulator } from './simulator.web'

// The navigator changes it.
const address = location.href

export const links: Links = {
  first: async () => address,
  watch: (listener) => simulator.watch('link', (link) => link && listener(link.url)),
  open: (address) => void window.open(address, '_blank', 'noopener'),
  // The user allows everything there, and comes back.
  openSettings() {
    simulator.set({ active: false, camera: 'granted', photoAccess: 'granted', notifications: 'granted' })
    simulator.set({ active: true })
  },
}
