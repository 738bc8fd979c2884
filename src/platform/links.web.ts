import { isSafeLink } from '@/lib/texts'
import type { Links } from './links.types'
import { simulator } from './simulator.web'

async function tryOpen(address: string) {
  if (!isSafeLink(address)) return false
  // With `noopener` this returns null even when it has worked, so a failure goes unnoticed.
  window.open(address, '_blank', 'noopener')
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
