import { isDev } from '@/config/hosts'
import { settings } from '@/config/settings'
import { crashReporter } from '@/platform/crashReporter'
import { device } from '@/platform/device'
import { push } from '@/platform/push'

/** Must be called first of all, so that a crash during the start is reported too. */
export function startOutsideServices() {
  const [key, project] = device.clientType === 0 ? [settings.SENTRY_KEY_IOS, 35] : [settings.SENTRY_KEY_ANDROID, 36]
  crashReporter.start({
    dsn: `https://${key}@${settings.SENTRY_HOST}/${project}`,
    environment: isDev ? 'dev' : 'prod',
    debug: __DEV__,
    tags: { debug: String(__DEV__), applicationId: device.applicationId },
  })
  push.start(isDev ? settings.ONE_SIGNAL_APP_ID_DEV : settings.ONE_SIGNAL_APP_ID_PROD)
}
