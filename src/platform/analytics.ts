import { getAnalytics, logEvent } from '@react-native-firebase/analytics'
import type { Analytics } from './analytics.types'

export const analytics: Analytics = {
  screen: (name) => logEvent(getAnalytics(), 'screen_view', { screen_name: name, screen_class: name }),
  event: (name, facts) => logEvent(getAnalytics(), name, facts),
}
