import { useRef } from 'react'
import { type HostInstance, View } from 'react-native'
import { strings } from '@/i18n/strings'
import { Button } from '@/ui/press/Button'
import { Image } from '@/ui/pictures/Image'
import { Images } from '@/ui/pictures/Images'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import type { Question } from './askInSheet'
import { useControl } from './control'
import { Layer } from './Layer'

/** Says that a feature is not available yet: `askInSheet(ComingSoonModal)`. */
export function ComingSoonModal({ answer }: Question<void>) {
  const heading = useRef<HostInstance>(null)
  const tw = useClasses()
  const title = strings('general.coming_soon')

  return (
    <Layer isCentred {...useControl()} label={title} heading={heading}>
      <View style={tw('mx-6 p-4 items-center rounded-lg bg-card')}>
        <Image source={Images.imgComingSoon} twStyle="w-18 h-18" />
        <Text ref={heading} role="heading" type={TextType.BodyXXLargeBold} twClassName="mt-4 text-center" label={title} />
        <Text
          type={TextType.BodyMedium}
          twClassName="mt-2 mb-4 text-center text-secondary"
          label={strings('general.coming_soon_desc')}
        />
        <Button isHarmless title={strings('browser.close')} onPress={() => answer()} />
      </View>
    </Layer>
  )
}
