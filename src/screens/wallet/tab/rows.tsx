import { View } from 'react-native'
import { AppRoute } from '@/config/routes'
import type { TransactionMeta } from '@/data/engine/chainRecords'
import type { NftCollection } from '@/data/user/records'
import { strings } from '@/i18n/strings'
import { ActivityRow } from '@/screens/wallet/activity/ActivityRow'
import type { Holding } from '@/screens/wallet/holdings'
import { CollectionCell, keyOfCollection } from '@/screens/wallet/nfts/CollectionCell'
import { Button } from '@/ui/press/Button'
import { EmptyView } from '@/ui/pages/EmptyView'
import { Icon, type IconName } from '@/ui/icons/Icon'
import { navigate } from '@/ui/navigation'
import { useAppColor, useScreen } from '@/ui/theme/theme'
import { HoldingTile } from './HoldingTile'

const FEW_COLLECTIONS = 4
const FEW_ACTIVITIES = 5

/** The rows below the titles. The list only renders those near the screen. */
export type Row = { key: string } & (
  | { type: 'tiles'; holdings: Holding[] }
  | { type: 'collections'; collections: NftCollection[] }
  | { type: 'activity'; record: TransactionMeta }
  | { type: 'more'; title: string; route: typeof AppRoute.ACTIVITY_HISTORY | typeof AppRoute.SEE_ALL_NFT_COLLECTIONS }
  | { type: 'empty'; icon: IconName; message: string }
)

const keyOf = ({ address = 'coin' }: Holding) => address

export const tileRows = (holdings: Holding[]): Row[] =>
  Array.from({ length: Math.ceil(holdings.length / 2) }, (_, index) => {
    const pair = holdings.slice(2 * index, 2 * index + 2)
    return { type: 'tiles', key: keyOf(pair[0]!), holdings: pair }
  })

export function collectionRows(collections: NftCollection[]): Row[] {
  if (!collections.length) return [{ type: 'empty', key: 'empty', icon: 'IconNFT', message: strings('wallet.no_nfts_yet') }]
  const rows: Row[] = [{ type: 'collections', key: 'collections', collections: collections.slice(0, FEW_COLLECTIONS) }]
  if (collections.length <= FEW_COLLECTIONS) return rows
  const title = `${strings('wallet.see_all')} (${collections.length})`
  return [...rows, { type: 'more', key: 'more', title, route: AppRoute.SEE_ALL_NFT_COLLECTIONS }]
}

export function activityRows(records: TransactionMeta[]): Row[] {
  if (!records.length)
    return [{ type: 'empty', key: 'empty', icon: 'IconEmptyTransaction', message: strings('wallet.no_transaction') }]
  const rows = records.map((record): Row => ({ type: 'activity', key: record.id, record }))
  if (records.length <= FEW_ACTIVITIES) return rows
  return [...rows, { type: 'more', key: 'more', title: strings('wallet.see_all'), route: AppRoute.ACTIVITY_HISTORY }]
}

export function WalletRow({ row }: { row: Row }) {
  const { width } = useScreen()
  const { iconSecondary } = useAppColor()
  switch (row.type) {
    case 'tiles':
      return (
        <View style={{ flexDirection: 'row', gap: 12 }}>
          {row.holdings.map(({ address, symbol, image, balance, worth }) => (
            <HoldingTile key={address ?? 'coin'} {...{ address, symbol, image, balance, worth }} />
          ))}
          {row.holdings.length < 2 && <View style={{ flex: 1, padding: 12 }} />}
        </View>
      )
    case 'collections':
      return (
        <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: 12 }}>
          {row.collections.map((collection) => (
            <CollectionCell key={keyOfCollection(collection)} collection={collection} width={(width - 56) / 3} />
          ))}
        </View>
      )
    case 'activity':
      return <ActivityRow record={row.record} />
    case 'more':
      return <Button title={row.title} tone="text" size="small" onPress={() => navigate(row.route)} />
    case 'empty':
      return (
        <View style={{ height: 240 }}>
          <EmptyView message={row.message} picture={<Icon name={row.icon} size={45} color={iconSecondary} />} />
        </View>
      )
  }
}
