import { isSafeLink } from '@/lib/texts'
import type { Links } from './links.types'
import { simulator } from './simulator.web'

async function tryOpen(address: string) {
  if (!isSafeLink(address)) return false
  window.open(address, '_blank', 'noopener') // It never says whether it did.
  return true
}

export const links: Links = {
  // Of the page as it was loaded: by now the navigator may have changed the address.
  first: async () => performance.getEntriesByType('navigation')[0]?.name ?? null,
  watch: (listener) => simulator.watch('link', (link) => link && listener(link.url)),
  open: (address) => void tryOpen(address),
  tryOpen,
  // The user allows everything there, and comes back.
  openSettings() {
    simulator.set({ active: false, camera: 'granted', photoAccess: 'granted', notifications: 'granted' })
    simulator.set({ active: true })
  },
}
