import type { Links } from './links.types'
import { simulator } from './simulator.web'

export const links: Links = {
  first: async () => null, // The address of the page, which the navigator reads itself.
  watch: (listener) => simulator.watch('link', (link) => link && listener(link.url)),
  open: (address) => void window.open(address, '_blank', 'noopener'),
}
