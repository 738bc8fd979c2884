import { type RouteProp, useRoute } from '@react-navigation/native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { PLATFORM_URL } from '@/config/hosts'
import type { RouteParams } from '@/config/routes'
import { strings } from '@/i18n/strings'
import { isValidHttpUrl } from '@/lib/texts'
import { HeaderView } from '@/ui/pages/HeaderView'
import { useClasses } from '@/ui/theme/theme'
import { Site } from './Site'

/** A page of our website, such as the terms, under the app's own title. */
export function WebPage() {
  const tw = useClasses()
  const { url, titleKey } = useRoute<RouteProp<RouteParams, 'WEBVIEW'>>().params
  const title = strings(titleKey)
  return (
    <SafeAreaView style={tw('flex-1 bg-card')}>
      <HeaderView title={title} />
      <Site label={title} url={isValidHttpUrl(url) ? url : PLATFORM_URL} style={{ flex: 1 }} />
    </SafeAreaView>
  )
}
