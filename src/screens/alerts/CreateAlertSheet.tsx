import { ScrollView, View } from 'react-native'
import { OnchainAlertType } from '@/config/domain'
import { useFetchOnchainAlert } from '@/data/notification/useFetchOnchainAlert'
import { pricingSelector } from '@/data/general/selectors'
import { showOnchainAlertModal } from '@/data/ui/slice'
import { useAppSelector } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { Icon } from '@/ui/icons/Icon'
import { Image } from '@/ui/Image'
import { Images } from '@/ui/pictures/Images'
import type { Question } from '@/ui/sheets/askInSheet'
import { Sheet } from '@/ui/sheets/Sheet'
import { Text } from '@/ui/Text'
import { TextType } from '@/ui/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/Touchable'
import { VtrPoint } from '@/ui/VtrPoint'
import { alertKinds } from './kinds'
import { SetAlertIcon } from './SetAlertIcon'

type Choice = Parameters<typeof showOnchainAlertModal>[0]

/** The kinds of alerts. It answers with the sheet that is to be opened: `useCreateAlert` does so. */
export function CreateAlertSheet({ answer }: Question<Choice>) {
  const held = {
    [OnchainAlertType.ALERT_SIGNAL_FEED]: useFetchOnchainAlert(OnchainAlertType.ALERT_SIGNAL_FEED),
    [OnchainAlertType.ALERT_SMART_TRADER_MOVEMENT]: useFetchOnchainAlert(OnchainAlertType.ALERT_SMART_TRADER_MOVEMENT),
    [OnchainAlertType.ALERT_FIRST_TIME_PURCHASE]: useFetchOnchainAlert(OnchainAlertType.ALERT_FIRST_TIME_PURCHASE),
  }
  return (
    <Sheet title={strings('notifications.create_alert_config')}>
      <ScrollView style={{ flexShrink: 1 }} contentContainerStyle={{ gap: 12 }}>
        {alertKinds.map((kind) => {
          const data = held[kind.type as keyof typeof held]
          const isEdit = data !== undefined
          return <Kind key={kind.type} kind={kind} created={isEdit} onPress={() => answer({ type: kind.type, isEdit, data })} />
        })}
      </ScrollView>
    </Sheet>
  )
}

type KindProps = { kind: (typeof alertKinds)[number]; created: boolean; onPress: () => void }

function Kind({ kind: { titleKey, descriptionKey, picture, isPremium }, created, onPress }: KindProps) {
  const tw = useClasses()
  const { iconSecondary } = useAppColor()
  const price = useAppSelector(pricingSelector)?.alert_pricing
  return (
    <Touchable
      onPress={onPress}
      style={[tw('p-3 rounded-xl flex-row items-center bg-bgSecondary dark:bg-bgDarkSecondary'), { gap: 12 }]}
    >
      <Image source={Images[picture]} style={{ width: 48, height: 48 }} />
      <View style={{ flex: 1 }}>
        <Text type={TextType.HeadingMedium} label={strings(titleKey)} />
        <Text
          type={TextType.BodySmall}
          label={strings(descriptionKey)}
          twClassName="text-contentSecondary dark:text-contentDarkSecondary"
        />
      </View>
      {!isPremium && price ? <VtrPoint numberOfPoint={price} /> : null}
      {created ? <SetAlertIcon edited onPress={onPress} /> : <Icon name="IconArrowRight" color={iconSecondary} />}
    </Touchable>
  )
}
