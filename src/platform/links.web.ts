import type { Links } from './links.types'
import { simulator } from './simulator.web'

// The navigator changes it.
const address = location.href

export const links: Links = {
  first: async () => address,
  watch: (listener) => simulator.watch('link', (link) => link && listener(link.url)),
  open: (address) => void window.open(address, '_blank', 'noopener'),
  // The user finds the camera allowed there.
  openSettings: () => simulator.set({ camera: 'granted', notifications: 'granted' }),
}
