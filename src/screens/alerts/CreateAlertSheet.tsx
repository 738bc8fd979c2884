import { ScrollView, View } from 'react-native'
import { OnchainAlertType } from '@/config/domain'
import { useFetchOnchainAlert } from '@/data/alerts/useFetchOnchainAlert'
import { pricingSelector } from '@/data/general/selectors'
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
import type { AlertSubject } from './subject'
import { alertKinds } from './kinds'
import { SetAlertIcon } from './SetAlertIcon'

/** The kinds of alerts. `createAlert` opens the sheet for the one that is chosen. */
export function CreateAlertSheet({ answer }: Question<AlertSubject>) {
  const held = {
    [OnchainAlertType.ALERT_SIGNAL_FEED]: useFetchOnchainAlert(OnchainAlertType.ALERT_SIGNAL_FEED),
    [OnchainAlertType.ALERT_SMART_TRADER_MOVEMENT]: useFetchOnchainAlert(OnchainAlertType.ALERT_SMART_TRADER_MOVEMENT),
    [OnchainAlertType.ALERT_FIRST_TIME_PURCHASE]: useFetchOnchainAlert(OnchainAlertType.ALERT_FIRST_TIME_PURCHASE),
  }
  return (
    <Sheet title={strings('notifications.create_alert_config')}>
      <ScrollView style={{ flexShrink: 1 }} contentContainerStyle={{ gap: 12 }}>
        {alertKinds.map((kind) => {
          const alert = held[kind.type as keyof typeof held]
          const choose = () => answer(alert ? { alert } : { type: kind.type })
          return <Kind key={kind.type} kind={kind} created={alert !== undefined} onPress={choose} />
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
      {created ? <SetAlertIcon edited /> : <Icon name="IconArrowRight" color={iconSecondary} />}
    </Touchable>
  )
}
