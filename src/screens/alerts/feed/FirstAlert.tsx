import { ScrollView, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { strings } from '@/i18n/strings'
import { AlertSheet } from '@/screens/alerts/AlertSheet'
import { KindCard } from '@/screens/alerts/KindCard'
import { alertKinds } from '@/screens/alerts/kinds'
import { Image } from '@/ui/pictures/Image'
import { Images } from '@/ui/pictures/Images'
import { askInSheet } from '@/ui/sheets/askInSheet'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'

/** Shown to a user without alerts: the kinds of alerts to choose from. */
export function FirstAlert() {
  const tw = useClasses()
  const { bottom } = useSafeAreaInsets()
  return (
    <ScrollView contentContainerStyle={[tw('px-4 pt-3 gap-3'), { paddingBottom: 16 + bottom }]}>
      <View style={tw('py-3 items-center gap-3')}>
        <Image source={Images.imgAlertConfig} twStyle="w-16 h-16" />
        <Text type={TextType.BodyMedium} label={strings('notification.create_config')} twClassName="text-center" />
      </View>
      {alertKinds.map((kind) => (
        <KindCard isOnPage key={kind.type} kind={kind} onPress={() => void askInSheet(AlertSheet, { type: kind.type })} />
      ))}
    </ScrollView>
  )
}
