import { addUpdatesStateChangeListener, checkForUpdateAsync, fetchUpdateAsync, isEnabled, reloadAsync } from 'expo-updates'
import type { CodeUpdates } from './codeUpdates.types'

export const codeUpdates: CodeUpdates = {
  async check() {
    if (!isEnabled) return undefined
    const { isAvailable, manifest } = await checkForUpdateAsync()
    // We mark an update as mandatory in the `extra` field of its Expo config.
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
