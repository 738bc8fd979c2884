import { getStringAsync, setStringAsync } from 'expo-clipboard'
import { Platform } from 'react-native'
import { appState } from './appState'
import type { Clipboard } from './clipboard.types'

/** How long a copied secret stays in the clipboard. */
const SECRET_MS = 60_000
/** Android blocks clipboard access until the app has been in the foreground for a moment. */
const READABLE_MS = 1000

const read = () => getStringAsync().catch(() => '')

let stopLast = () => {}
/**
 * An app in the background cannot read the clipboard. If the time runs out there, the secret is removed when the user returns.
 */
function removeLater(text: string) {
  const end = Date.now() + SECRET_MS
  const empty = (found: string) => {
    if (found) stop() // An empty text may mean that Android still blocks access.
    if (found === text) setStringAsync('').catch(() => {})
  }
  const check = () => void (Date.now() >= end && appState.isActive() && read().then(empty))
  const timer = setTimeout(check, SECRET_MS)
  const unwatch = appState.watch((isActive) => isActive && setTimeout(check, READABLE_MS))
  const stop = () => {
    clearTimeout(timer)
    unwatch()
  }
  stopLast()
  stopLast = stop
}

// There is no clipboard.web.ts, because expo-clipboard works in browsers too.
export const clipboard: Clipboard = {
  async copy(text) {
    await setStringAsync(text)
  },
  async copySecret(text) {
    const expiresAt = new Date(Date.now() + SECRET_MS)
    await setStringAsync(text, { android: { isSensitive: true }, ios: { expiresAt, localOnly: true } })
    // iOS removes the text itself, at `expiresAt`. `removeLater` would have to read the clipboard, and iOS would ask the user for
    // permission.
    if (Platform.OS !== 'ios') removeLater(text)
  },
  read,
}
