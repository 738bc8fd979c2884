import { requireOptionalNativeModule } from 'expo'
import { log } from '@/lib/log'
import { device } from './device'
import { textOf, type Widgets } from './widgets.types'

/**
 * Only builds with widgets have this native module. It uses the app group's storage on iOS, and shared preferences on Android.
 */
type WidgetModule = {
  reloadAllTimelines: () => void
  getItem: (group: string, key: string) => Promise<string | null>
  setItem: (group: string, key: string, value: string) => Promise<void>
}
const native = requireOptionalNativeModule<WidgetModule>('Widgetkit')
const group = `group.network.vantorel${device.applicationId.endsWith('.dev') ? '.dev' : ''}`

/** Widget errors are only logged, because the app works without widgets. */
const logFailure = (error: unknown) => log('ERROR', 'widgets', { error })

export const widgets: Widgets = {
  reload: () => native?.reloadAllTimelines(),
  getItem: async (key, fallback = '') => (await native?.getItem(group, key).catch(logFailure)) || fallback,
  async setItem(key, value) {
    if (!native) return false
    try {
      await native.setItem(group, key, textOf(value))
      return true
    } catch (error) {
      logFailure(error)
      return false
    }
  },
}
