import { createSelector } from '@reduxjs/toolkit'
import { isEqual, pick } from 'es-toolkit'
import { EChainType } from '@/config/chainTypes'
import type { TransactionMeta } from '@/data/engine/chainRecords'
import { engineSelector } from '@/data/engine/selectors'
import type { RootState } from '@/data/state'
import { ActivityType, TransactionStatus } from '@/data/transaction/codes'
import { formatDateTime } from '@/i18n/dates'
import { currentLanguage } from '@/i18n/language'
import { type NameIn, strings } from '@/i18n/strings'
import { toLowerCaseEquals } from '@/lib/address'
import { familyOfType } from '@/wallet/chains/familyOfType'
import { isOpen } from '@/wallet/chains/TransactionRecords'

const { SEND, RECEIVE, CONTRACT_INTERACTION } = ActivityType
const { unapproved, submitted, confirmed, failed, cancelled, rejected } = TransactionStatus

type Filter = { address: string; chainId?: number; contract?: string }

/**
 * Speeding up a payment adds a second record with the same nonce. Only the confirmed one is listed, or the newest while both are
 * pending.
 */
function isSuperseded(record: TransactionMeta, all: TransactionMeta[]) {
  const paymentOf = ({ nonce, transaction }: TransactionMeta) => [nonce, pick(transaction, ['from', 'to', 'value', 'data'])]
  const supersedes = (other: TransactionMeta) =>
    record.replacedBy
      ? [other.transactionHash, other.cancelHash].includes(record.replacedBy)
      : isOpen(other) && other.time > record.time
  const canBeSuperseded = record.replacedBy !== undefined || (isOpen(record) && record.nonce !== undefined)
  return (
    canBeSuperseded && all.some((other) => other !== record && supersedes(other) && isEqual(paymentOf(other), paymentOf(record)))
  )
}

/** An address's transactions on a chain, newest first. With `contract`, only those with that contract. */
export function activitiesOf(transactions: TransactionMeta[], { address, chainId, contract }: Filter) {
  const digits = address.toLowerCase().slice(2)
  const isPartOf = ({ from, to, data }: TransactionMeta['transaction']) =>
    contract
      ? toLowerCaseEquals(to, contract) && (toLowerCaseEquals(from, address) || Boolean(data?.toLowerCase().includes(digits)))
      : toLowerCaseEquals(from, address) || toLowerCaseEquals(to, address)
  // A dapp's request that the user has not approved yet.
  const isAsked = ({ status, requestId }: TransactionMeta) => status === unapproved && requestId !== undefined
  const own = transactions.filter(
    (record) => digits && record.chainId === chainId && isPartOf(record.transaction) && !isAsked(record),
  )
  return own.filter((record) => !isSuperseded(record, own)).sort((a, b) => b.time - a.time)
}

/** The selected account's transactions on the selected chain, or only those with one contract. */
export const activitiesSelector = createSelector(
  [engineSelector, (_: RootState, contract?: string) => contract],
  ({ transactions = [], selectedAddress: address = '', selectedChainId: chainId }, contract) =>
    activitiesOf(transactions, { address, chainId, contract }),
)

/** What the texts about a transaction depend on, apart from its record. The object stays the same while balances change. */
const contextSelector = createSelector(
  [engineSelector],
  ({ selectedAddress = '', selectedChainType = EChainType.EVM, provider, tokens }) => ({
    selectedAddress,
    chainType: selectedChainType,
    ticker: provider?.ticker ?? '',
    tokens: tokens.map((token) => pick(token, ['address', 'symbol', 'decimals'])),
  }),
  { memoizeOptions: { resultEqualityCheck: isEqual } },
)
type Context = ReturnType<typeof contextSelector>

/** Splits "< 0.00001 ETH" into the number and the symbol. */
export function splitAmount(text: string) {
  const [, number = text, symbol = ''] = /^(.*) (.*)$/.exec(text) ?? []
  return { number, symbol }
}

const states: Record<string, { key: NameIn<'transaction'>; color: string }> = {
  [confirmed]: { key: 'confirmed', color: 'text-positivePrimary' },
  [failed]: { key: 'failed', color: 'text-negativePrimary' },
  [cancelled]: { key: 'cancelled', color: 'text-negativePrimary' },
  [rejected]: { key: 'cancelled', color: 'text-negativePrimary' },
}
const pending = { key: 'pending', color: 'text-criticalPrimary' } as const

/**
 * A cancelled payment can still go through until the chain has confirmed the cancellation. If the user read "cancelled" too
 * early, they might pay a second time.
 */
export const isBeingCancelled = (record: TransactionMeta) => record.status === cancelled && isOpen(record)

function directionOf({ selectedAddress }: Context, { from, to }: { from?: string; to?: string }) {
  if (!to) return CONTRACT_INTERACTION // A transaction without a recipient creates a contract.
  if (toLowerCaseEquals(from, selectedAddress)) return SEND
  return toLowerCaseEquals(to, selectedAddress) ? RECEIVE : CONTRACT_INTERACTION
}
const directions = {
  [SEND]: { icon: 'IconArrowTopRight', titleKey: 'transactions.sent', sign: '- ' },
  [RECEIVE]: { icon: 'IconArrowBottom', titleKey: 'transactions.received', sign: '+ ' },
  [CONTRACT_INTERACTION]: { icon: 'IconContractInteraction', titleKey: 'transactions.contract_deploy', sign: '' },
} as const

function describe(record: TransactionMeta, { chainType, ...context }: Context) {
  const { status, time, transaction } = record
  const { key, color } = isBeingCancelled(record) ? { ...pending, key: 'cancelling' as const } : (states[status] ?? pending)
  const known = { date: formatDateTime(time / 1000, 'MMMM dd, yyyy HH:mm'), state: strings(`transaction.${key}`), color }
  const decode = () => {
    try {
      return familyOfType(chainType).decodeTransactionData(record, context)
    } catch {
      return undefined // The record may come from an older version of the app. Its state and date can be shown all the same.
    }
  }
  const decoded = decode()
  const { icon, titleKey, sign } = directions[directionOf({ chainType, ...context }, decoded ?? transaction)]
  const { number, symbol } = splitAmount(decoded?.tokenId ? '' : (decoded?.amount ?? ''))
  // The title of a rejected payment is "Send", because it was never "sent".
  const title = strings(status === rejected ? 'general.send' : titleKey)
  return { ...known, icon, title, sign: number && sign, number, symbol, fee: decoded?.gasFee ?? '--' }
}

type CacheEntry = { context: Context; language: string; activity: ReturnType<typeof describe> }
/** A cache by record. It works because a record is never changed in place, but replaced. */
const cache = new WeakMap<TransactionMeta, CacheEntry>()

/** The texts, icon and colour that show a transaction. */
export function activitySelector(state: RootState, record: TransactionMeta) {
  const context = contextSelector(state)
  const language = currentLanguage()
  const last = cache.get(record)
  if (last?.context === context && last.language === language) return last.activity
  const activity = describe(record, context)
  cache.set(record, { context, language, activity })
  return activity
}

/** Whether the selected account can still speed up or cancel a transaction. */
export function canChangeSelector(state: RootState, { status, transaction }: TransactionMeta) {
  const { selectedAddress, chainType } = contextSelector(state)
  const isOwn = toLowerCaseEquals(transaction.from, selectedAddress)
  return isOwn && status === submitted && familyOfType(chainType).CAN_SUPPORT_SPEEDUP_CANCEL
}
