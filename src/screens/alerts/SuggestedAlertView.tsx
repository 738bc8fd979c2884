import { View } from 'react-native'
import { OnchainAlertType } from '@/data/alerts/records'
import { type NameIn, strings } from '@/i18n/strings'
import { Button } from '@/ui/press/Button'
import { DashedDivider } from '@/ui/cards/Divider'
import { Image } from '@/ui/pictures/Image'
import { Images } from '@/ui/pictures/Images'
import { askInSheet } from '@/ui/sheets/askInSheet'
import { Text } from '@/ui/text/Text'
import { useClasses } from '@/ui/theme/theme'
import { AlertSheet } from './AlertSheet'
import { createAlert } from './createAlert'
import { SuggestionToFollow } from './SuggestionToFollow'

/** Shown while the user's own list of signals, or of tokens, is empty. It offers alerts that fill the list. */
export function SuggestedAlertView({ isForTokens }: { isForTokens?: boolean }) {
  const tw = useClasses()
  const create = () => (isForTokens ? askInSheet(AlertSheet, { type: OnchainAlertType.ALERT_TOKEN }) : createAlert())
  const say = (key: NameIn<'token_monitor'> & NameIn<'home.signals'>) =>
    strings(`${isForTokens ? 'token_monitor' : 'home.signals'}.${key}`)
  return (
    <View style={tw('mx-4 p-4 gap-6 rounded-xl bg-card')}>
      <View style={tw('items-center gap-3')}>
        <Image source={Images.imgAlertConfig} twStyle="w-16 h-16" />
        <Text label={say('create_alert_title')} twClassName="text-center" />
      </View>
      <Button icon="IconFillBellPlusMark" title={say('create_config')} onPress={() => void create()} />
      <View style={tw('flex-row items-center gap-3')}>
        <DashedDivider style={{ flex: 1 }} />
        <Text label={say('or')} twClassName="text-secondary" />
        <DashedDivider style={{ flex: 1 }} />
      </View>
      <SuggestionToFollow isForTokens={isForTokens} />
    </View>
  )
}
