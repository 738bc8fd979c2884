import { find } from '@/data/recent'
import { type Days, keyOfDays } from '@/data/smartTrader/selectors'
import type { RootState } from '@/data/state'

type Hash = { chain_id: number; txn_hash: string }
export const keyOfHash = ({ chain_id, txn_hash }: Hash) => `${chain_id}_${txn_hash}`

// Each is missing until the back end has answered. The key of an entity is its id.
export const tokenPriceChartSelector = ({ targets }: RootState, asked: Days) => find(targets.priceCharts, keyOfDays(asked))
export const addressBasicInfoSelector = ({ targets }: RootState, address: string) => find(targets.addresses, address)
export const entityBasicInfoSelector = ({ targets }: RootState, entity: string) => find(targets.entities, entity)
export const addressBalancesSelector = ({ targets }: RootState, address: string) => find(targets.addressBalances, address)
export const entityBalancesSelector = ({ targets }: RootState, entity: string) => find(targets.entityBalances, entity)
export const pnlByAddressSelector = ({ targets }: RootState, address: string) => find(targets.pnlByAddress, address)
export const pnlByEntitySelector = ({ targets }: RootState, entity: string) => find(targets.pnlByEntity, entity)
export const transactionsByTokenSelector = ({ targets }: RootState, token: string) => find(targets.transactionsByToken, token)
export const transactionsByAddressSelector = ({ targets }: RootState, address: string) =>
  find(targets.transactionsByAddress, address)
export const transactionsByEntitySelector = ({ targets }: RootState, entity: string) => find(targets.transactionsByEntity, entity)
export const transactionDetailSelector = ({ targets }: RootState, asked: Hash) => find(targets.details, keyOfHash(asked))

export const matchedTargetsSelector = ({ targets }: RootState) => targets.matched
