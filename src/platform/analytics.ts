import { getAnalytics, logEvent } from '@react-native-firebase/analytics'
import type { Analytics } from './analytics.types'

export const analytics: Analytics = {
  screen: (route) => logEvent(getAnalytics(), 'screen_view', { firebase_screen: route, firebase_screen_class: route }),
  event: (name, facts) => logEvent(getAnalytics(), name, facts),
}
