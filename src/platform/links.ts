import { Linking } from 'react-native'
import { isSafeLink, readIntent } from '@/lib/texts'
import type { Links } from './links.types'

async function tryOpen(address: string) {
  for (const link of readIntent(address)) {
    const isOpen =
      isSafeLink(link) &&
      Linking.openURL(link).then(
        () => true,
        () => false,
      )
    if (await isOpen) return true
  }
  return false
}

export const links: Links = {
  first: async () => (await Linking.getInitialURL()) ?? null,
  watch(listener) {
    const watching = Linking.addEventListener('url', ({ url }) => listener(url))
    return () => watching.remove()
  },
  open: (address) => void tryOpen(address),
  tryOpen,
  openSettings: () => void Linking.openSettings(),
}
