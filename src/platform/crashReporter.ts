import * as Sentry from '@sentry/react-native'
import type { CrashReporter } from './crashReporter.types'

export const crashReporter: CrashReporter = {
  start: (settings) =>
    Sentry.init({
      ...settings,
      maxCacheItems: 40,
      enableAutoSessionTracking: true,
      tracesSampleRate: 1,
      tracePropagationTargets: [], // Or chain nodes and all others would get an id that links what somebody asks of them.
      attachStacktrace: true,
    }),
  breadcrumb: (message, category) => Sentry.addBreadcrumb({ message, category }),
  message: (message) => void Sentry.captureMessage(message, 'info'),
  error: (error) => void Sentry.captureException(error),
}
