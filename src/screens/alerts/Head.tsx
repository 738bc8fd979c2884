import { View } from 'react-native'
import { OnchainAlertType, OnchainPremiumAlertList } from '@/config/domain'
import { strings } from '@/i18n/strings'
import { Chip } from '@/ui/Chip'
import { Text } from '@/ui/Text'
import { TextType } from '@/ui/TextType'
import { useClasses } from '@/ui/theme/theme'
import type { Watched } from './alertForm'
import { alertKinds } from './kinds'
import { TargetPicture } from './TargetPicture'
import { shortenDisplayText } from '@/lib/texts'

const secondary = 'text-contentSecondary dark:text-contentDarkSecondary'
const { ALERT_TOKEN, ALERT_WALLET } = OnchainAlertType
const captions: Partial<Record<OnchainAlertType, string>> = {
  [ALERT_TOKEN]: 'notification.token',
  [ALERT_WALLET]: 'notification.label',
  [OnchainAlertType.ALERT_ENTITY]: 'notification.entity',
}

/** What an alert is for. */
export function Head({ watched }: { watched: Watched }) {
  const tw = useClasses()
  const { alert_type, alert_target, alert_target_name, addressCount } = watched
  if (OnchainPremiumAlertList.includes(alert_type)) return <Feed watched={watched} />
  return (
    <View style={{ gap: 4 }}>
      <Text label={strings(captions[alert_type] ?? '')} twClassName={secondary} />
      <View style={[tw('flex-row items-center gap-2'), { minHeight: 32 }]}>
        <TargetPicture target={watched} />
        <View style={{ flex: 1 }}>
          <Text
            type={TextType.BodyLargeBold}
            label={alert_type === ALERT_TOKEN ? alert_target : alert_target_name}
            numberOfLines={1}
          />
          {addressCount !== undefined && (
            <Text
              type={TextType.BodySmall}
              label={strings(addressCount === 1 ? 'notification.one_address' : 'notification.many_addresses', {
                number: addressCount,
              })}
              twClassName={secondary}
            />
          )}
        </View>
        {alert_type === ALERT_WALLET && <Chip label={shortenDisplayText(alert_target, 12)} />}
      </View>
    </View>
  )
}

function Feed({ watched }: { watched: Watched }) {
  const tw = useClasses()
  const kind = alertKinds.find(({ type }) => type === watched.alert_type)
  return (
    <View style={tw('items-center gap-1')}>
      <TargetPicture target={watched} size={48} />
      <Text type={TextType.HeadingMedium} label={strings(watched.alert_target_name)} twClassName="mt-2 text-center" />
      {kind && <Text label={strings(kind.descriptionKey)} twClassName={`text-center ${secondary}`} />}
    </View>
  )
}
