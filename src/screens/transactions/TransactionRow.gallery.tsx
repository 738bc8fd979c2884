import { Fragment } from 'react'
import { View } from 'react-native'
import type { OnchainTransaction } from '@/data/targets/records'
import { SignalRow } from '@/screens/signals/card/SignalRow'
import { DashedDivider } from '@/ui/cards/Divider'
import { TransactionRow } from './TransactionRow'

const WHEN = 1_782_000_000 // 21 June 2026
const transfer: OnchainTransaction = {
  txn_hash: '0x01',
  chain_id: 1,
  txn_type: 'Transfer',
  from_address: '0x5290840009852788',
  from_name: 'Binance 14',
  from_logo: '',
  to_address: '0x9f2c7e5a10b441be',
  to_name: '',
  to_logo: '',
  tokens: { ETH: { out_amount: 4200 } },
  create_ts: WHEN,
  amount_in_usd: 14_335_000,
}
const swap = { ETH: { out_amount: 366.2 }, USDC: { in_amount: 1_250_000 } }
const samples = [transfer, { ...transfer, txn_hash: '0x02', txn_type: 'Swap', to_name: 'Uniswap V3', tokens: swap }]
const signal = { signal_type: 2, publish_time: WHEN, title: 'Funds buy ETH again', description: '' }

export const Samples = () => (
  <View style={{ marginHorizontal: -16 }}>
    {samples.map((sample) => (
      <Fragment key={sample.txn_hash}>
        <TransactionRow transaction={sample} />
        <DashedDivider style={{ marginHorizontal: 16, width: 'auto' }} />
      </Fragment>
    ))}
    <SignalRow signal={signal} onPress={() => {}} />
  </View>
)
