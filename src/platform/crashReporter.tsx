import * as Sentry from '@sentry/react-native'
import type { CrashReporter } from './crashReporter.types'
import { withoutContents } from './withoutContents'

export const crashReporter: CrashReporter = {
  start({ tags, ...settings }) {
    Sentry.init({
      ...settings,
      maxCacheItems: 40,
      enableAutoSessionTracking: true,
      tracesSampleRate: 1,
      tracePropagationTargets: [], // Or chain nodes and all others would get an id that links what somebody asks of them.
      attachStacktrace: true,
      beforeBreadcrumb: withoutContents,
    })
    Sentry.setTags(tags)
  },
  screen(name) {
    Sentry.setTag('screen', name)
    Sentry.addBreadcrumb({ message: name, category: 'navigation' })
  },
  // It would else read what stands on the pressed thing. Labels it reads in any case: see `withoutContents`.
  Pressed: ({ children }) => <Sentry.TouchEventBoundary extractTextFromChildren={false}>{children}</Sentry.TouchEventBoundary>,
  message: (message) => void Sentry.captureMessage(message, 'info'),
  error: (error) => void Sentry.captureException(error),
}
