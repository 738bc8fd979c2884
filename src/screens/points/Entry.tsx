import { View } from 'react-native'
import { type PointTransaction, UserPointTxnStatus } from '@/data/user/records'
import { formatDateTime } from '@/i18n/dates'
import { strings } from '@/i18n/strings'
import { Icon } from '@/ui/icons/Icon'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { VtrPoint } from '@/ui/cards/VtrPoint'

/** One change of the balance. */
export function Entry({ entry: { title, before_point, after_point, status, update_time } }: { entry: PointTransaction }) {
  const tw = useClasses()
  const { iconPrimary } = useAppColor()
  const amount = after_point - before_point
  const isDone = status === UserPointTxnStatus.DONE
  return (
    <View style={tw('px-4 flex-row items-center gap-3 min-h-15')}>
      <View
        style={tw(
          `w-8 h-8 items-center justify-center rounded-full ${amount < 0 ? 'bg-criticalSecondary' : 'bg-positiveSecondary'}`,
        )}
      >
        <Icon name={amount < 0 ? 'IconLineMinus' : 'IconLinePlus'} size={16} color={iconPrimary} />
      </View>
      <View style={tw('flex-1')}>
        <Text type={TextType.BodyMedium} label={title} numberOfLines={1} />
        <Text type={TextType.BodySmall} label={formatDateTime(update_time)} twClassName="text-secondary" />
      </View>
      <View style={tw('items-end')}>
        <VtrPoint numberOfPoint={amount} pointTextStyle={TextType.BodyMediumBold} />
        <Text
          type={TextType.BodySmall}
          label={strings(isDone ? 'point.success' : 'point.pending')}
          twClassName={isDone ? 'text-positivePrimary' : 'text-critical'}
        />
      </View>
    </View>
  )
}
