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

type Whose = { address: string; chainId?: number; contract?: string }

/** A payment that was sped up has a record for each price. The one that counts is shown. */
function isOutdone(record: TransactionMeta, all: TransactionMeta[]) {
  const paymentOf = ({ nonce, transaction }: TransactionMeta) => [nonce, pick(transaction, ['from', 'to', 'value', 'data'])]
  const outdoes = (other: TransactionMeta) =>
    record.replacedBy
      ? [other.transactionHash, other.cancelHash].includes(record.replacedBy)
      : isOpen(other) && other.time > record.time
  const isRaced = record.replacedBy !== undefined || (isOpen(record) && record.nonce !== undefined)
  return isRaced && all.some((other) => other !== record && outdoes(other) && isEqual(paymentOf(other), paymentOf(record)))
}

/** What an address has sent and received on a chain, the newest first; with a contract, what went through that alone. */
export function activitiesOf(transactions: TransactionMeta[], { address, chainId, contract }: Whose) {
  const digits = address.toLowerCase().slice(2)
  const isPartOf = ({ from, to, data }: TransactionMeta['transaction']) =>
    contract
      ? toLowerCaseEquals(to, contract) && (toLowerCaseEquals(from, address) || Boolean(data?.toLowerCase().includes(digits)))
      : toLowerCaseEquals(from, address) || toLowerCaseEquals(to, address)
  // What a site has only asked for is nobody's payment.
  const isAsked = ({ status, requestId }: TransactionMeta) => status === unapproved && requestId !== undefined
  const own = transactions.filter(
    (record) => digits && record.chainId === chainId && isPartOf(record.transaction) && !isAsked(record),
  )
  return own.filter((record) => !isOutdone(record, own)).sort((one, other) => other.time - one.time)
}

/** What the selected account has done on the selected chain. */
export const activitiesSelector = createSelector(
  [engineSelector, (_: RootState, contract?: string) => contract],
  ({ transactions = [], selectedAddress: address = '', selectedChainId: chainId }, contract) =>
    activitiesOf(transactions, { address, chainId, contract }),
)

/** What texts about a transaction depend on, apart from its record. It stays the same while balances change. */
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

/** "< 0.00001 ETH" is an amount, and the sign of what it is of. */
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

/** What has been called back may still be paid: whoever read that it is over would pay a second time. */
export const isBeingCancelled = (record: TransactionMeta) => record.status === cancelled && isOpen(record)

function directionOf({ selectedAddress }: Context, { from, to }: { from?: string; to?: string }) {
  if (!to) return CONTRACT_INTERACTION // It has made a contract.
  if (toLowerCaseEquals(from, selectedAddress)) return SEND
  return toLowerCaseEquals(to, selectedAddress) ? RECEIVE : CONTRACT_INTERACTION
}
const directions = {
  [SEND]: { icon: 'IconArrowTopRight', titleKey: 'transactions.sent', sign: '- ' },
  [RECEIVE]: { icon: 'IconArrowBottom', titleKey: 'transactions.received', sign: '+ ' },
  [CONTRACT_INTERACTION]: { icon: 'IconContractInteraction', titleKey: 'transactions.contract_deploy', sign: '' },
} as const

function read(record: TransactionMeta, { chainType, ...context }: Context) {
  const { status, time, transaction } = record
  const { key, color } = isBeingCancelled(record) ? { ...pending, key: 'cancelling' as const } : (states[status] ?? pending)
  const known = { date: formatDateTime(time / 1000, 'MMMM dd, yyyy HH:mm'), state: strings(`transaction.${key}`), color }
  const decode = () => {
    try {
      return familyOfType(chainType).decodeTransactionData(record, context)
    } catch {
      return undefined // An older version of the app may have saved it. State and date stand in the record.
    }
  }
  const decoded = decode()
  const { icon, titleKey, sign } = directions[directionOf({ chainType, ...context }, decoded ?? transaction)]
  const { number, symbol } = splitAmount(decoded?.tokenId ? '' : (decoded?.amount ?? ''))
  const title = strings(status === rejected ? 'general.send' : titleKey) // Nothing has left.
  return { ...known, icon, title, sign: number && sign, number, symbol, fee: decoded?.gasFee ?? '--' }
}

type Reading = { context: Context; language: string; activity: ReturnType<typeof read> }
/** Records are never changed in place: each state of one is read once, however often its row comes and goes. */
const readings = new WeakMap<TransactionMeta, Reading>()

/** A transaction as people read it. */
export function activitySelector(state: RootState, record: TransactionMeta) {
  const context = contextSelector(state)
  const language = currentLanguage()
  const last = readings.get(record)
  if (last?.context === context && last.language === language) return last.activity
  const activity = read(record, context)
  readings.set(record, { context, language, activity })
  return activity
}

/** Whether the selected account can still speed a transaction up, or call it back. */
export function canChangeSelector(state: RootState, { status, transaction }: TransactionMeta) {
  const { selectedAddress, chainType } = contextSelector(state)
  const isOwn = toLowerCaseEquals(transaction.from, selectedAddress)
  return isOwn && status === submitted && familyOfType(chainType).CAN_SUPPORT_SPEEDUP_CANCEL
}
