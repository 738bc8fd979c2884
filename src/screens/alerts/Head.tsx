import { View } from 'react-native'
import { OnchainAlertType, OnchainPremiumAlertList } from '@/data/alerts/records'
import { nameOf, strings, type TextKey } from '@/i18n/strings'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import type { Watched } from './formFor'
import { alertKinds } from './kinds'
import { TargetLine } from './TargetLine'
import { TargetPicture } from './TargetPicture'

const captions: Partial<Record<OnchainAlertType, TextKey>> = {
  [OnchainAlertType.ALERT_TOKEN]: 'notification.token',
  [OnchainAlertType.ALERT_WALLET]: 'notification.label',
  [OnchainAlertType.ALERT_ENTITY]: 'notification.entity',
}

/** Shows what an alert watches. */
export function Head({ watched }: { watched: Watched }) {
  if (OnchainPremiumAlertList.includes(watched.alert_type)) return <Feed watched={watched} />
  const caption = captions[watched.alert_type]
  return (
    <View style={{ gap: 4 }}>
      <Text label={caption && strings(caption)} twClassName="text-secondary" />
      <TargetLine target={watched} nameType={TextType.BodyLargeBold} />
    </View>
  )
}

function Feed({ watched }: { watched: Watched }) {
  const tw = useClasses()
  const kind = alertKinds.find(({ type }) => type === watched.alert_type)
  return (
    <View style={tw('items-center gap-1')}>
      <TargetPicture target={watched} size={48} />
      <Text type={TextType.HeadingMedium} label={nameOf(watched.alert_target_name)} twClassName="mt-2 text-center" />
      {kind && <Text label={strings(kind.descriptionKey)} twClassName="text-center text-secondary" />}
    </View>
  )
}
