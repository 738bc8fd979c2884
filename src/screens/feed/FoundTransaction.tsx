import { memo } from 'react'
import { View } from 'react-native'
import { AppRoute } from '@/config/routes'
import { chainGlobalObjectSelector } from '@/data/general/selectors'
import type { OnchainTransaction } from '@/data/targets/records'
import { useAppSelector } from '@/data/useAppSelector'
import { formatDisplayNum } from '@/i18n/numbers'
import { strings } from '@/i18n/strings'
import { TxnAddress } from '@/screens/transactions/TxnAddress'
import { TxnIcon } from '@/screens/transactions/TxnIcon'
import { TxnTokens } from '@/screens/transactions/TxnTokens'
import { FittedRow } from '@/ui/text/FittedRow'
import { GlobalTokenImage } from '@/ui/pictures/GlobalTokenImage'
import { navigate } from '@/ui/navigation'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'
import { CARD, frame } from './Strip'

const row = { flexDirection: 'row', alignItems: 'center', gap: 4 } as const

/** A transaction that an alert has found. */
export const FoundTransaction = memo(function FoundTransaction({ transaction }: { transaction: OnchainTransaction }) {
  const tw = useClasses()
  const { txn_type, txn_hash, chain_id, from_address, from_name, from_logo, to_address, to_name, to_logo } = transaction
  const chain = useAppSelector(chainGlobalObjectSelector)[chain_id]
  return (
    <Touchable
      onPress={() => navigate(AppRoute.ALERT, { chain_id: String(chain_id), txn_hash })}
      style={[tw(`p-4 ${frame}`), CARD, { gap: 8 }]}
    >
      <View style={row}>
        <Text type={TextType.BodySmall} label={txn_type.toUpperCase()} numberOfLines={1} twClassName="flex-1 text-secondary" />
        <Text type={TextType.BodySmall} label={strings('transaction.on')} twClassName="text-secondary" />
        <GlobalTokenImage uri={chain?.logo_url} size={14} label={chain?.name} />
      </View>
      <View style={row}>
        <TxnAddress address={from_address} name={from_name} logo={from_logo} />
        <TxnIcon txn_type={txn_type} />
        <TxnAddress address={to_address} name={to_name} logo={to_logo} />
      </View>
      <View style={row}>
        <FittedRow gap={4}>
          <TxnTokens tokens={transaction.tokens} />
        </FittedRow>
        <Text label={`$${formatDisplayNum(transaction.amount_in_usd)}`} numberOfLines={1} />
      </View>
    </Touchable>
  )
})
