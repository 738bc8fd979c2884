import * as Sentry from '@sentry/react-native'
import type { CrashReporter } from './crashReporter.types'

export const crashReporter: CrashReporter = {
  start({ tags, ...settings }) {
    Sentry.init({
      ...settings,
      maxCacheItems: 40,
      enableAutoSessionTracking: true,
      tracesSampleRate: 1,
      tracePropagationTargets: [], // Or chain nodes and all others would get an id that links what somebody asks of them.
      attachStacktrace: true,
      // What was asked for goes without saying whose address or which token it was about.
      beforeBreadcrumb: ({ data, ...crumb }) => {
        const { url } = data ?? {}
        return typeof url === 'string' ? { ...crumb, data: { ...data, url: url.replace(/[?#].*/s, '') } } : { ...crumb, data }
      },
    })
    Sentry.setTags(tags)
  },
  screen(name) {
    Sentry.setTag('screen', name)
    Sentry.addBreadcrumb({ message: name, category: 'navigation' })
  },
  // It would else read what stands on the pressed thing: balances, names, words of a phrase.
  Pressed: ({ children }) => <Sentry.TouchEventBoundary extractTextFromChildren={false}>{children}</Sentry.TouchEventBoundary>,
  message: (message) => void Sentry.captureMessage(message, 'info'),
  error: (error) => void Sentry.captureException(error),
}
