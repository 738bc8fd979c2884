import * as Sentry from '@sentry/react-native'
import { type GestureResponderEvent, View } from 'react-native'
import type { CrashReporter } from './crashReporter.types'
import { type Drawn, namesAround } from './namesAround'

function tellTouch({ target }: GestureResponderEvent) {
  const { __internalInstanceHandle: view } = target as { __internalInstanceHandle?: Drawn }
  const names = namesAround(view)
  if (names.length) Sentry.addBreadcrumb({ message: names.join(' in '), category: 'touch' })
}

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
      enableNetworkBreadcrumbs: false, // An iPhone's own: they hold all of it.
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
  // Not by its own TouchEventBoundary. That hears nothing of React Native's present events, and would tell the labels for screen
  // readers: digits of the passcode, words of a phrase.
  Pressed: ({ children }) => (
    <View style={{ flex: 1 }} onTouchStart={tellTouch}>
      {children}
    </View>
  ),
  message: (message) => void Sentry.captureMessage(message, 'info'),
  error: (error) => void Sentry.captureException(error),
}
