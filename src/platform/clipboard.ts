import { getStringAsync, setStringAsync } from 'expo-clipboard'
import type { Clipboard } from './clipboard.types'

// One form serves phone and browser.
export const clipboard: Clipboard = {
  async copy(text) {
    await setStringAsync(text)
  },
  read: () => getStringAsync().catch(() => ''),
}
