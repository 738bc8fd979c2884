import { SHORT_LIST, listOf, number, readerOf, text, textOrNumber } from '@/data/readerOf'
import { type HighlightItem, LabelOwner, type OnchainEntity, type OnchainLabel } from './records'

/** The tags of a label, an entity or a smart trader. */
export const readMarks = listOf(readerOf<OnchainLabel['tags'][number]>()({ tag: textOrNumber, tag_type: number }, {}), SHORT_LIST)

const common = { name: '', icon: '', logo_url: '', tags: readMarks, tag_type: text, count_signals: 0, count_txn: 0 }
export const readLabel = readerOf<OnchainLabel>()(
  { label_id: number, address: text },
  { ...common, label_type: LabelOwner.SYSTEM, address_type: '' },
)
export const readEntity = readerOf<OnchainEntity>()(
  { entity_id: number },
  { ...common, entity_type: LabelOwner.SYSTEM, label_wallets: listOf(readLabel) },
)
export const readHighlight = readerOf<HighlightItem>()(
  { item_type: (sent) => (sent === 'label' || sent === 'entity' ? sent : undefined) },
  { item_id: 0, name: '', address: '', logo_url: '', icon: '', label_wallets: listOf(readLabel), count_signals: 0, count_txn: 0 },
)
