import type { ReactNode } from 'react'
import { View } from 'react-native'
import { chainGlobalObjectSelector } from '@/data/general/selectors'
import type { TransactionDetail } from '@/data/targets/records'
import { useCopy } from '@/data/toast/useCopy'
import { useAppSelector } from '@/data/useAppSelector'
import { formatDateTime } from '@/i18n/dates'
import { strings } from '@/i18n/strings'
import { renderShortAddress } from '@/lib/address'
import { SpreadRow } from '@/ui/cards/SpreadRow'
import { GlobalTokenImage } from '@/ui/pictures/GlobalTokenImage'
import { Icon } from '@/ui/icons/Icon'
import { Text } from '@/ui/text/Text'
import { AppColors } from '@/ui/theme/palette'
import { useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'

type Props = { chain_id: number; txn_hash: string; detail?: TransactionDetail }

/** Hash, time, chain and status of a transaction. Until the details have loaded, only the hash and the chain are shown. */
export function Facts({ chain_id, txn_hash, detail }: Props) {
  const copy = useCopy()
  const chain = useAppSelector((state) => chainGlobalObjectSelector(state)[chain_id])
  return (
    <View style={{ gap: 12 }}>
      <Touchable aria-label={`${strings('transaction_detail.txn_hash')}: ${txn_hash}`} onPress={() => copy(txn_hash)}>
        <Fact title={strings('transaction_detail.txn_hash')}>
          <Text label={renderShortAddress(txn_hash)} />
          <Icon name="IconCopy" size={16} color={AppColors.accentPrimary} />
        </Fact>
      </Touchable>
      {detail?.txn_ts ? (
        <Fact title={strings('transaction_detail.timestamp')}>
          <Text label={formatDateTime(detail.txn_ts, 'dd MMM, yyyy - HH:mm:ss')} />
        </Fact>
      ) : null}
      <Fact title={strings('transaction_detail.chain')}>
        <GlobalTokenImage uri={chain?.logo_url} size={16} />
        <Text label={chain?.name} />
      </Fact>
      {detail && (
        <Fact title={strings('transaction_detail.status')}>
          <Text label={strings('transaction.confirmed')} twClassName="text-positivePrimary" />
        </Fact>
      )}
    </View>
  )
}

function Fact({ title, children }: { title: string; children: ReactNode }) {
  const tw = useClasses()
  return (
    <SpreadRow>
      <Text label={title} twClassName="text-secondary" />
      <View style={tw('shrink flex-row items-center gap-1')}>{children}</View>
    </SpreadRow>
  )
}
