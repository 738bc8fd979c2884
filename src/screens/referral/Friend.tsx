import { View } from 'react-native'
import { formatDateTime } from '@/i18n/dates'
import { strings } from '@/i18n/strings'
import { LetterAvatar } from '@/screens/wallet/LetterAvatar'
import { Image } from '@/ui/pictures/Image'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { VtrPoint } from '@/ui/cards/VtrPoint'

type Props = {
  name: string
  avatar_url: string
  /** Unix seconds. */
  update_time?: number
  /** The user has invited this friend and gets `point` points for it. Without `point`, the row says "pending". */
  isInvited?: boolean
  point?: number
}

/** A friend who invited the user, or whom the user invited. */
export function Friend({ name, avatar_url, update_time, isInvited, point }: Props) {
  const tw = useClasses()
  return (
    <View style={tw('py-3 flex-row items-center gap-3')}>
      <Image isSmallImage uri={avatar_url} placeholder={<LetterAvatar name={name} size={32} />} twStyle="w-8 h-8 rounded-2xl" />
      <View style={tw('flex-1')}>
        <Text type={TextType.BodyMedium} label={name} numberOfLines={1} />
        {update_time ? (
          <Text type={TextType.BodySmall} label={formatDateTime(update_time, 'd MMM, yyyy')} twClassName="text-secondary" />
        ) : null}
      </View>
      {isInvited &&
        (point ? (
          <VtrPoint numberOfPoint={point} prefix="+" pointTextStyle={TextType.BodyMediumBold} />
        ) : (
          <Text type={TextType.BodyMedium} label={strings('transaction.pending')} twClassName="text-critical" />
        ))}
    </View>
  )
}
