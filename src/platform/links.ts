import { Linking } from 'react-native'
import { isSafeLink } from '@/lib/texts'
import type { Links } from './links.types'

async function tryOpen(address: string) {
  if (!isSafeLink(address)) return false
  return Linking.openURL(address).then(
    () => true,
    () => false,
  )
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
