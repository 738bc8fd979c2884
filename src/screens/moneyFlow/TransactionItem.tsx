import { memo } from 'react'
import { type StyleProp, View, type ViewStyle } from 'react-native'
import { AppRoute, SubRoute } from '@/config/routes'
import type { MoneyFlowItem } from '@/data/smartTrader/records'
import { formatTimeSince } from '@/i18n/dates'
import { formatChange, formatDisplayNum } from '@/i18n/numbers'
import { strings } from '@/i18n/strings'
import { renderShortAddress } from '@/lib/address'
import { countAddresses } from '@/screens/labels/countAddresses'
import { AddressAvatar } from '@/ui/pictures/AddressAvatar'
import { Chip } from '@/ui/cards/Chip'
import { FittedRow } from '@/ui/text/FittedRow'
import { Icon } from '@/ui/icons/Icon'
import { navigate } from '@/ui/navigation'
import { Text, useIsTight } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'
import { useAsTimePasses } from '@/ui/useAsTimePasses'
import { Amounts } from './Amounts'
import { flowsOf } from './swap'

const row = { flexDirection: 'row', alignItems: 'center', gap: 8 } as const

/** Opens the transaction on the page of the address or entity that made it. */
function open({ entity_id, address, chain_id, txn_hash }: MoneyFlowItem) {
  const target = { route: SubRoute.VIEW_TRANSACTION, chain_id, txn_hash }
  if (entity_id) navigate(AppRoute.ENTITY_DETAIL, { entity_id, ...target })
  else navigate(AppRoute.ADDRESS_PAGE, { address, ...target })
}

type Props = {
  transaction: MoneyFlowItem
  /** Hides the line with the prices. */
  isShort?: boolean
  style?: StyleProp<ViewStyle>
}

/** A notable transaction: who made it, what was moved, and at what price. */
export const TransactionItem = memo(function TransactionItem({ transaction, isShort, style }: Props) {
  const tw = useClasses()
  const { txn_type, txn_ts, tokens, amount_in_usd, avg_price, percent_change } = transaction
  const isTight = useIsTight()
  const since = useAsTimePasses(() => formatTimeSince(txn_ts))
  return (
    <Touchable role="article" onPress={() => open(transaction)} style={[tw('p-4 gap-1 rounded-xl bg-card'), style]}>
      <Who {...transaction} />
      <View style={row}>
        <Text type={TextType.BodySmall} label={txn_type} numberOfLines={1} twClassName="flex-1" />
        <Text type={TextType.BodySmall} label={since} numberOfLines={1} twClassName="text-time" />
      </View>
      <View style={[row, { flexWrap: 'wrap' }]}>
        <View style={[{ flexDirection: 'row' }, isTight ? { width: '100%' } : { flex: 1 }]}>
          <FittedRow gap={8}>
            <Amounts {...flowsOf(tokens)} />
          </FittedRow>
        </View>
        <Text type={TextType.BodyMedium} label={`$${formatDisplayNum(amount_in_usd)}`} twClassName="text-secondary" />
      </View>
      {!isShort && (avg_price || percent_change) ? (
        <View style={[row, { minHeight: 24, flexWrap: 'wrap' }]}>
          {avg_price ? (
            <Text type={TextType.BodySmall}>
              <Text type={TextType.BodySmall} label={strings('feed.avg_price')} twClassName="text-secondary" />
              {` $${formatDisplayNum(avg_price)}`}
            </Text>
          ) : null}
          {percent_change ? (
            <Chip tone={percent_change > 0 ? 'positive' : 'negative'} label={formatChange(percent_change)} />
          ) : null}
        </View>
      ) : null}
    </Touchable>
  )
})

function Who({ name, address, logo, entity_id }: MoneyFlowItem) {
  const tw = useClasses()
  const { iconInversePrimary } = useAppColor()
  const isBare = !entity_id && !name
  const label = (
    <Text type={TextType.BodySmall} label={name || renderShortAddress(address)} numberOfLines={1} twClassName="shrink" />
  )
  if (isBare) {
    return (
      <View style={[tw('h-6 px-1 rounded-full bg-quiet'), row, { gap: 4, alignSelf: 'flex-start', maxWidth: '100%' }]}>
        <AddressAvatar uri={logo} size={16} />
        {label}
      </View>
    )
  }
  return (
    <View style={row}>
      <View style={[row, { flex: 1 }]}>
        <AddressAvatar uri={logo} size={20} />
        {label}
      </View>
      <Chip
        label={entity_id ? countAddresses(Number(address)) : renderShortAddress(address)}
        before={
          <View style={tw('w-4 h-4 rounded-full items-center justify-center bg-inverse')}>
            <Icon name={entity_id ? 'IconFillFolder' : 'IconFillTag'} size={12} color={iconInversePrimary} />
          </View>
        }
      />
    </View>
  )
}
