import { View } from 'react-native'
import { strings } from '@/i18n/strings'
import { Button } from '@/ui/Button'
import { DashedDivider } from '@/ui/Divider'
import { Image } from '@/ui/Image'
import { Images } from '@/ui/pictures/Images'
import { Text } from '@/ui/Text'
import { useClasses } from '@/ui/theme/theme'
import { SuggestionToFollow } from './SuggestionToFollow'
import { useCreateAlert } from './useCreateAlert'

/** Why there are no signals of one's own yet, and what brings some. */
export function SuggestedAlertView() {
  const tw = useClasses()
  const createAlert = useCreateAlert()
  return (
    <View style={[tw('mx-4 p-4 rounded-xl bg-bgPrimary dark:bg-bgDarkPrimary'), { gap: 24 }]}>
      <View style={[tw('items-center'), { gap: 12 }]}>
        <Image source={Images.imgAlertConfig} style={{ width: 64, height: 64 }} />
        <Text label={strings('home.signals.create_alert_title')} twClassName="text-center" />
      </View>
      <Button icon="IconFillBellPlusMark" title={strings('home.signals.create_config')} onPress={() => void createAlert()} />
      <View style={[tw('flex-row items-center'), { gap: 12 }]}>
        <DashedDivider style={{ flex: 1 }} />
        <Text label={strings('home.signals.or')} twClassName="text-contentSecondary dark:text-contentDarkSecondary" />
        <DashedDivider style={{ flex: 1 }} />
      </View>
      <SuggestionToFollow />
    </View>
  )
}
