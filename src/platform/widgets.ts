import { requireOptionalNativeModule } from 'expo'
import { log } from '@/lib/log'
import { device } from './device'
import { textOf, type Widgets } from './widgets.types'

/** Only widgets bring it. Its storage is the app group's on iPhones, and the app's shared preferences on Android. */
type WidgetModule = {
  reloadAllTimelines: () => void
  getItem: (group: string, key: string) => Promise<string | null>
  setItem: (group: string, key: string, value: string) => Promise<void>
}
const native = requireOptionalNativeModule<WidgetModule>('Widgetkit')
const group = `group.network.vantorel${device.applicationId.endsWith('.dev') ? '.dev' : ''}`

/** The app goes on without its widgets. */
const tell = (error: unknown) => log('ERROR', 'widgets', { error })

export const widgets: Widgets = {
  reload: () => native?.reloadAllTimelines(),
  getItem: async (key, fallback = '') => (await native?.getItem(group, key).catch(tell)) || fallback,
  async setItem(key, value) {
    if (!native) return false
    try {
      await native.setItem(group, key, textOf(value))
      return true
    } catch (error) {
      tell(error)
      return false
    }
  },
}
