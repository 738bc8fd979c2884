import { addUpdatesStateChangeListener, checkForUpdateAsync, fetchUpdateAsync, isEnabled, reloadAsync } from 'expo-updates'
import type { CodeUpdates } from './codeUpdates.types'

export const codeUpdates: CodeUpdates = {
  async check() {
    if (!isEnabled) return undefined
    const { isAvailable, manifest } = await checkForUpdateAsync()
    // The makers mark it in the `extra` of the update's configuration.
    const extra = (manifest as { extra?: { expoClient?: { extra?: { mandatory?: boolean } } } } | undefined)?.extra
    return isAvailable ? { mandatory: Boolean(extra?.expoClient?.extra?.mandatory) } : undefined
  },
  async download(onProgress) {
    const watching = addUpdatesStateChangeListener(({ context }) => onProgress(context.downloadProgress))
    try {
      await fetchUpdateAsync()
    } finally {
      watching.remove()
    }
  },
  restart: () => reloadAsync(),
}
