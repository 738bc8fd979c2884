import { useRoute } from '@react-navigation/native'
import { useEffect, useRef } from 'react'
import { View } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import type { RouteParams } from '@/config/routes'
import { strings } from '@/i18n/strings'
import { orientation } from '@/platform/orientation'
import { QrReader } from '@/platform/qrReader'
import { HeaderView } from '@/ui/pages/HeaderView'
import { useGoBack } from '@/ui/ownPage'
import { PermissionDenied } from '@/ui/PermissionDenied'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { answerScan } from './askScan'

/** Scans one QR code. `askScan` opens this page and gets the text. */
export function Scanner() {
  const { title = strings('scanner.title') } = (useRoute().params ?? {}) as NonNullable<RouteParams['Scanner']>
  const tw = useClasses()
  const goBack = useGoBack()
  const isRead = useRef(false)
  useEffect(() => {
    orientation.lockToPortrait()
    return () => answerScan()
  }, [])

  const read = (text: string) => {
    if (isRead.current) return
    isRead.current = true
    answerScan(text)
    goBack()
  }
  return (
    <SafeAreaView style={tw('flex-1 bg-page')}>
      <HeaderView title={title} />
      <QrReader
        onRead={read}
        denied={
          <PermissionDenied
            to={strings('permission.camera')}
            reason={strings('permission.ask_for_camera_permission_to_scan_qr_code')}
          />
        }
        style={tw('flex-1 m-4 rounded-xl overflow-hidden items-center justify-center bg-alwaysDarkPrimary')}
      >
        <View style={[tw('w-60 h-60 rounded-2xl border-alwaysLightPrimary'), { borderWidth: 3 }]} />
        <Text
          type={TextType.BodyMedium}
          twClassName="mt-6 text-center text-alwaysLightPrimary"
          label={strings('scanner.bottomDescription')}
        />
      </QrReader>
    </SafeAreaView>
  )
}
