import { Linking } from 'react-native'
import type { Links } from './links.types'

export const links: Links = {
  first: async () => (await Linking.getInitialURL()) ?? null,
  watch(listener) {
    const watching = Linking.addEventListener('url', ({ url }) => listener(url))
    return () => watching.remove()
  },
  open: (address) => void Linking.openURL(address).catch(() => {}), // No app for it: nothing opens, as everywhere.
  openSettings: () => void Linking.openSettings(),
}
