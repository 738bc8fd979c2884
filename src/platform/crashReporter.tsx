import * as Sentry from '@sentry/react-native'
import { type GestureResponderEvent, View } from 'react-native'
import type { CrashReporter } from './crashReporter.types'
import { componentNames, type Fiber } from './componentNames'

function recordTouch({ target }: GestureResponderEvent) {
  const { __internalInstanceHandle: fiber } = target as { __internalInstanceHandle?: Fiber }
  const names = componentNames(fiber)
  if (names.length) Sentry.addBreadcrumb({ message: names.join(' in '), category: 'touch' })
}

export const crashReporter: CrashReporter = {
  start({ tags, ...settings }) {
    Sentry.init({
      ...settings,
      maxCacheItems: 40,
      enableAutoSessionTracking: true,
      tracesSampleRate: 1,
      tracePropagationTargets: [], // A trace id would let chain nodes and other servers link a user's requests.
      attachStacktrace: true,
      enableNetworkBreadcrumbs: false, // The iOS SDK's breadcrumbs for requests contain whole URLs.
      // Breadcrumbs keep URLs without their query, which can contain the user's address or a token.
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
  // Sentry's own TouchEventBoundary gets no events from current React Native versions. It would also report accessibility labels,
  // which contain digits of the passcode and words of the secret phrase.
  Pressed: ({ children }) => (
    <View style={{ flex: 1 }} onTouchStart={recordTouch}>
      {children}
    </View>
  ),
  message: (message) => void Sentry.captureMessage(message, 'info'),
  error: (error) => void Sentry.captureException(error),
}
