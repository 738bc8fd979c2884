import { readerOf } from '@/data/readerOf'
import type { OnchainTransaction } from './records'

export const readTransaction = readerOf<OnchainTransaction>()({
  txn_type: '',
  from_address: '',
  from_name: '',
  from_logo: '',
  to_address: '',
  to_name: '',
  to_logo: '',
  tokens: {},
  create_ts: 0,
  amount_in_usd: 0,
})
