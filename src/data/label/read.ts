import { readMarks } from '@/data/onchain/read'
import { listOf, number, readerOf, text } from '@/data/readerOf'
import { LabelOwner, type OnchainEntity, type OnchainLabel } from './records'

const common = { name: '', icon: '', logo_url: '', tags: readMarks, count_signals: 0, count_txn: 0 }
export const readLabel = readerOf<OnchainLabel>()(
  { label_id: number, address: text },
  { ...common, label_type: LabelOwner.SYSTEM, address_type: '' },
)
export const readEntity = readerOf<OnchainEntity>()(
  { entity_id: number },
  { ...common, entity_type: LabelOwner.SYSTEM, label_wallets: listOf(readLabel) },
)
