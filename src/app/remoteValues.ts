import { isEqual } from 'es-toolkit'
import { setRemoteConfigData } from '@/data/general/actions'
import { remoteConfigDataSelector } from '@/data/general/selectors'
import type { RootState } from '@/data/state'
import { log } from '@/lib/log'
import { appState } from '@/platform/appState'
import { remoteConfig } from '@/platform/remoteConfig'
import type { AppStore } from '@/store/store'

const PERIOD_MS = 60_000

/** Converts "true" and "false" to booleans, and numeric text to numbers. Any other text stays as it is. */
function read(text: string) {
  if (text === 'true' || text === 'false') return text === 'true'
  return text.trim() && Number.isFinite(Number(text)) ? Number(text) : text
}

/**
 * Copies the remote config into the store, every minute and whenever the app comes to the front. Returns the function that stops
 * it.
 */
export function followRemoteValues(store: AppStore<RootState>) {
  async function update() {
    try {
      const values = Object.entries(await remoteConfig.fetch()).map(([key, text]) => [key, read(text)])
      const data = { is_maintainance_app: false, ...Object.fromEntries(values) }
      if (!isEqual(data, remoteConfigDataSelector(store.getState()))) store.dispatch(setRemoteConfigData(data))
    } catch {
      log('DEBUG', 'remote-config', { result: 'no_answer' }) // The store keeps the last answer.
    }
  }
  const timer = setInterval(() => void update(), PERIOD_MS)
  const end = appState.watch((isActive) => isActive && void update())
  return () => {
    clearInterval(timer)
    end()
  }
}
