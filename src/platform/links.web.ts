import { isSafeLink } from '@/lib/texts'
import type { Links } from './links.types'
import { simulator } from './simulator.web'

// The navigator changes it.
const address = location.href

async function tryOpen(address: string) {
  if (!isSafeLink(address)) return false
  window.open(address, '_blank', 'noopener') // It never says whether it did.
  return true
}

export const links: Links = {
  first: async () => address,
  watch: (listener) => simulator.watch('link', (link) => link && listener(link.url)),
  open: (address) => void tryOpen(address),
  tryOpen,
  // The user finds the camera allowed there.
  openSettings: () => simulator.set({ camera: 'granted', notifications: 'granted' }),
}
