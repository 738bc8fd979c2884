import { useRoute } from '@react-navigation/native'
import { useRef } from 'react'
import { View } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import type { RouteParams } from '@/config/routes'
import { strings } from '@/i18n/strings'
import { Button } from '@/ui/press/Button'
import { HeaderView } from '@/ui/pages/HeaderView'
import { type ZoomControl, ZoomablePicture } from '@/ui/pictures/ZoomablePicture'
import { useClasses, useScreen } from '@/ui/theme/theme'
import { useNewPicture } from './useNewPicture'

/** The user moves and zooms a photo. What is inside the circle becomes their picture. */
export function CropPhoto() {
  const { uri } = useRoute().params as RouteParams['CROP_PHOTO']
  const tw = useClasses()
  const { width } = useScreen()
  const diameter = width / 1.3
  const photo = useRef<ZoomControl>(null)
  const save = useNewPicture()
  const done = () => {
    const part = photo.current?.partInSquare()
    if (part) void save(uri, part)
  }
  return (
    <SafeAreaView style={tw('flex-1 bg-page')}>
      <HeaderView title={strings('account.crop_photo')} />
      <View style={tw('flex-1 justify-center overflow-hidden')}>
        <View style={{ width, height: width }}>
          <ZoomablePicture ref={photo} uri={uri} square={diameter} />
          <Shade diameter={diameter} room={width} />
        </View>
      </View>
      <View style={tw('px-4 pt-4 pb-2')}>
        <Button title={strings('general.done')} onPress={done} />
      </View>
    </SafeAreaView>
  )
}

/** Darkens everything outside the circle: the circle's border is thick enough to cover it. */
const Shade = ({ diameter, room }: { diameter: number; room: number }) => {
  const thickness = room / 2
  const offset = room / 2 - diameter / 2 - thickness
  return (
    <View style={{ position: 'absolute', width: room, height: room, overflow: 'hidden', pointerEvents: 'none' }}>
      <View
        style={{
          position: 'absolute',
          left: offset,
          top: offset,
          width: diameter + 2 * thickness,
          height: diameter + 2 * thickness,
          borderWidth: thickness,
          borderRadius: diameter / 2 + thickness,
          borderColor: 'rgba(0, 0, 0, 0.5)',
        }}
      />
    </View>
  )
}
