import { isSafeLink } from '@/lib/texts'
import type { Links } from './links.types'
import { simulator } from './simulator.web'

async function tryOpen(address: string) {
  if (!isSafeLink(address)) return false
  window.open(address, '_blank', 'noopener') // With `noopener` this always returns null, whether or not it worked.
  return true
}

export const links: Links = {
  // The URL that the page was loaded with. The navigator may have changed `location` since then.
  first: async () => performance.getEntriesByType('navigation')[0]?.name ?? null,
  watch: (listener) => simulator.watch('link', (link) => link && listener(link.url)),
  open: (address) => void tryOpen(address),
  tryOpen,
  // Simulates a user who grants every permission in the settings, and comes back.
  openSettings() {
    simulator.set({ active: false, camera: 'granted', photoAccess: 'granted', notifications: 'granted' })
    simulator.set({ active: true })
  },
}
