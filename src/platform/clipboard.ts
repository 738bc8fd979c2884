import { getStringAsync, setStringAsync } from 'expo-clipboard'
import { Platform } from 'react-native'
import { appState } from './appState'
import type { Clipboard } from './clipboard.types'

const SECRET_MS = 60_000
/** An Android app that has come to the front may read the clipboard a moment later. */
const READABLE_MS = 1000

const read = () => getStringAsync().catch(() => '')

let stopLooking = () => {}
/** Nobody may look while the app is hidden: what has run out then goes when the user is back. */
function takeOutLater(text: string) {
  const end = Date.now() + SECRET_MS
  const empty = (found: string) => {
    if (found) stop() // Otherwise the app may not look yet.
    if (found === text) setStringAsync('').catch(() => {})
  }
  const look = () => void (Date.now() >= end && appState.isActive() && read().then(empty))
  const timer = setTimeout(look, SECRET_MS)
  const unwatch = appState.watch((isActive) => isActive && setTimeout(look, READABLE_MS))
  const stop = () => {
    clearTimeout(timer)
    unwatch()
  }
  stopLooking()
  stopLooking = stop
}

// One form serves phone and browser.
export const clipboard: Clipboard = {
  async copy(text) {
    await setStringAsync(text)
  },
  async copySecret(text) {
    const expiresAt = new Date(Date.now() + SECRET_MS)
    await setStringAsync(text, { android: { isSensitive: true }, ios: { expiresAt, localOnly: true } })
    if (Platform.OS !== 'ios') takeOutLater(text) // An iPhone does it by itself, and would ask the user before the app may look.
  },
  read,
}
