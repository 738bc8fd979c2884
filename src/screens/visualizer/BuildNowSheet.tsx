import { ScrollView, StyleSheet, View } from 'react-native'
import { AppRoute } from '@/config/routes'
import { strings } from '@/i18n/strings'
import type { Control } from '@/screens/filter/FilterSheet'
import { Button } from '@/ui/press/Button'
import { Icon } from '@/ui/icons/Icon'
import { Image } from '@/ui/pictures/Image'
import { navigate } from '@/ui/navigation'
import { Images } from '@/ui/pictures/Images'
import { Sheet } from '@/ui/sheets/Sheet'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { AppColors } from '@/ui/theme/palette'
import { useClasses } from '@/ui/theme/theme'

const points = ['content_1', 'content_2', 'content_3', 'content_4'] as const

/** Explains what graphs are for, before the user builds one. */
export function BuildNowSheet({ visible, onClose }: Control) {
  const tw = useClasses()
  const build = () => {
    onClose()
    navigate(AppRoute.BUILD_VISUALIZER, {})
  }
  return (
    <Sheet visible={visible} onClose={onClose} style={{ gap: 16, paddingTop: 24, backgroundColor: AppColors.bgDarkPrimary }}>
      <Image source={Images.imgTavrinBannerBgBig} style={[StyleSheet.absoluteFill, { opacity: 0.5 }]} />
      <ScrollView style={tw('shrink')} contentContainerStyle={tw('gap-4')}>
        <Image source={Images.imgVantorelLogo} resizeMode="contain" style={{ width: 222, height: 20 }} />
        <Text
          role="heading"
          type={TextType.DisplaySmall}
          label={strings('home.visualizer.title')}
          twClassName="text-alwaysLightPrimary"
        />
        <Text
          label={strings('home.visualizer.description_extended_text')}
          twClassName="text-alwaysLightPrimary"
          style={{ opacity: 0.7 }}
        />
        {points.map((point) => (
          <View key={point} style={tw('flex-row items-center gap-2')}>
            <Icon name="IconCheckBokCircleFill" size={16} color={AppColors.lime} />
            <Text
              type={TextType.BodySmall}
              label={strings(`home.visualizer.${point}`)}
              twClassName={`shrink text-alwaysLightPrimary`}
            />
          </View>
        ))}
      </ScrollView>
      <Button title={strings('home.visualizer.build_now')} twView="bg-alwaysDarkPrimary" onPress={build} />
    </Sheet>
  )
}
