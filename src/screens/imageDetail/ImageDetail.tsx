import { useRoute } from '@react-navigation/native'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import type { RouteParams } from '@/config/routes'
import { strings } from '@/i18n/strings'
import { FocusAwareStatusBar } from '@/ui/pages/FocusAwareStatusBar'
import { IconButton } from '@/ui/press/IconButton'
import { Image } from '@/ui/pictures/Image'
import { FailedView } from '@/ui/lists/FailedView'
import { Images } from '@/ui/pictures/Images'
import { ZoomablePicture } from '@/ui/pictures/ZoomablePicture'
import { AppColors } from '@/ui/theme/palette'
import { ThemeProvider } from '@/ui/theme/theme'
import { useGoBack } from '@/ui/ownPage'
import { PictureSheet } from './PictureSheet'

/** Shows a picture full screen. The user can zoom, save and share it. */
export function ImageDetail() {
  const { uri } = useRoute().params as RouteParams['IMAGE_DETAIL']
  const { top } = useSafeAreaInsets()
  const [isAsking, setIsAsking] = useState(false)
  const [hasFailed, setHasFailed] = useState(false)
  return (
    <View style={{ flex: 1, backgroundColor: AppColors.bgDarkPrimary }}>
      <Image source={Images.imgBGFull} style={StyleSheet.absoluteFill} />
      <FocusAwareStatusBar barStyle="light-content" />
      {hasFailed ? (
        <ThemeProvider isSystem={false} theme="dark">
          <FailedView onRetry={() => setHasFailed(false)} />
        </ThemeProvider>
      ) : (
        <ZoomablePicture uri={uri} onError={() => setHasFailed(true)} />
      )}
      <View style={[styles.header, { top }]}>
        <IconButton icon="IconArrowLeft" label={strings('spoken.back')} color={AppColors.white} onPress={useGoBack()} />
        <IconButton
          icon="IconLine3Dot"
          label={strings('spoken.options')}
          color={AppColors.white}
          onPress={() => setIsAsking(true)}
        />
      </View>
      <PictureSheet uri={uri} visible={isAsking} onClose={() => setIsAsking(false)} />
    </View>
  )
}

const styles = StyleSheet.create({
  header: {
    position: 'absolute',
    left: 0,
    right: 0,
    height: 44,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
})
