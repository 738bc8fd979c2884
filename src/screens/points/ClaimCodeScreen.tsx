import { StyleSheet, View } from 'react-native'
import { ScrollView } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { formatNumberCompactShort } from '@/i18n/numbers'
import { strings } from '@/i18n/strings'
import { askScan } from '@/screens/scanner/askScan'
import { Button } from '@/ui/press/Button'
import { HeaderView } from '@/ui/pages/HeaderView'
import { Icon } from '@/ui/icons/Icon'
import { IconButton } from '@/ui/press/IconButton'
import { Image } from '@/ui/pictures/Image'
import { Images } from '@/ui/pictures/Images'
import { askInSheet, type Question } from '@/ui/sheets/askInSheet'
import { Sheet } from '@/ui/sheets/Sheet'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { CodeForm } from './CodeForm'
import { useCodes, whyNoCode } from './useCodes'

/** Claims a code that the user types or scans. */
export function ClaimCodeScreen() {
  const tw = useClasses()
  const { claim } = useCodes()
  const title = strings('claim_reward.claim_code')
  const scan = async (fill: (code: string) => void) => {
    const code = await askScan(title)
    if (code) fill(code)
  }
  return (
    <View style={tw('flex-1 bg-page')}>
      <Image source={Images.imgBGFull} style={StyleSheet.absoluteFill} />
      <SafeAreaView style={tw('flex-1')}>
        <HeaderView title={title} />
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={tw('p-4 pt-6 items-center gap-6')}>
          <Icon name="IconClaimReward" />
          <CodeForm
            title={strings('claim_reward.claim')}
            ask={claim}
            messages={{
              done: (_, isSeen) => (isSeen ? undefined : strings('claim_reward.congratulation')),
              failed: (error) => strings(whyNoCode(error)),
            }}
            onAccepted={({ name = '', reward_amount: reward = 0 }) => askInSheet(ClaimedSheet, { name, reward })}
            renderIcon={(fill) => (
              <IconButton icon="IconLineQRCode" size={18} label={strings('spoken.scan')} onPress={() => void scan(fill)} />
            )}
          />
        </ScrollView>
      </SafeAreaView>
    </View>
  )
}

/** Shows the reward. Only the button closes the sheet. */
function ClaimedSheet({ name, reward, answer }: Question<void> & { name: string; reward: number }) {
  const tw = useClasses()
  return (
    <Sheet onClose={undefined} style={tw('items-center pt-8')}>
      <Image source={Images.imgMainCover} style={StyleSheet.absoluteFill} />
      <Image source={Images.imgClaimCodeBG} style={StyleSheet.absoluteFill} />
      <Icon name="IconLogoTavrinSquare" size={64} />
      <Text
        role="heading"
        type={TextType.HeadingXLarge}
        twClassName="mt-4 text-center"
        label={strings('claim_reward.congratulation')}
      />
      <Text type={TextType.BodyMedium} twClassName="mt-1 text-center" label={name} />
      <View style={tw('mt-4 mb-8 px-6 py-2 flex-row items-center gap-2 rounded-full bg-quiet')}>
        <Text type={TextType.DisplaySmall} label={formatNumberCompactShort(reward)} />
        <Icon name="IconTavrinPoint" size={32} />
      </View>
      <Button title={strings('general.done')} onPress={() => answer()} />
    </Sheet>
  )
}
