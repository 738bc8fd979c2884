import { groupBy } from 'es-toolkit'
import type { TransactionMeta } from '@/data/engine/chainRecords'
import { atAddress } from '@/lib/address'
import { fromSmallestUnit, toWhole } from '@/lib/exact'
import type { Allowed, Described, Reading } from '@/wallet/chains/ChainFamily'
import { CALL_PRICE, isGarbled, partsOf, readCall } from '@/wallet/chains/evm/callData'
import type { EvmController } from '@/wallet/chains/evm/EvmController'
import { COIN_DECIMALS, type EvmTransaction } from '@/wallet/chains/evm/EvmTransaction'
import { amountOf, findLeave, readApproval } from './approvals'
import { countGiven, findAsset, findGiven, findPaid, isOwnToken } from './assets'
import { isGenuine } from './genuine'
import { burntBy, returnedBy, spentBy } from './methods'
import { movedBy } from './transfers'
import { findUnread } from './unread'

/** What calls take of the tokens of their sender, who reads of a swap how much it is. */
async function findSpent(
  controller: EvmController,
  { to = '', value }: EvmTransaction,
  calls: string[],
  isKept: boolean,
  { budget, listed }: Reading,
): Promise<Described[]> {
  const spent = calls.flatMap((call) => [...burntBy(call, to, Boolean(atAddress(listed, to))), ...(isKept ? spentBy(call) : [])])
  budget.spend(CALL_PRICE * spent.length)
  const taken = Object.entries(groupBy(spent, ({ token }) => token.toLowerCase())).map(async ([token, all]) => {
    const units = all.reduce((sum, each) => sum + each.units, 0n)
    const asset = await findAsset(controller, token)
    if (asset.standard)
      return all.map(({ units: tokenId }) => ({ payment: { asset: { ...asset, tokenId: String(tokenId) }, amount: '1' } }))
    // Nothing is taken where the coins that go with the call are enough.
    const isPaid = isOwnToken(controller.state.provider.ticker, asset.symbol) && units <= toWhole(value)
    return isPaid ? [] : [{ payment: { asset, amount: amountOf(units, asset.decimals) } }]
  })
  return (await Promise.all(taken)).flat()
}

/** What swaps and savings bring their sender at least. */
export async function findReturned(
  controller: EvmController,
  from: string,
  calls: string[],
  reading: Reading,
): Promise<Allowed[]> {
  const all = calls.flatMap((call) => returnedBy(call, from))
  const returned = groupBy(all, ({ token = '' }) => token.toLowerCase())
  reading.budget.spend(CALL_PRICE * Object.keys(returned).length)
  const paid = Object.entries(returned).map(([token, each]) => {
    const units = each.reduce((sum, one) => sum + one.units, 0n)
    return findPaid(controller, units, reading, token || undefined)
  })
  return Promise.all(paid)
}

/** What a call of a token or an NFT does with it, beside the coins that go with the call. */
async function describeCall(
  controller: EvmController,
  meta: TransactionMeta,
  data: string,
  reading: Reading,
): Promise<Omit<Described, 'payment'>> {
  const fields = { ...(meta.transaction as EvmTransaction), value: '0x0', data }
  const leave = readApproval(fields)
  if (leave) return { approval: await findLeave(controller, leave, fields.from, reading) }
  const { to, contract, tokenId, units = 0n } = movedBy(fields) ?? {}
  if (!contract) return {}
  const number = tokenId === undefined ? units : toWhole(tokenId)
  const asset = await findGiven(controller, contract, number, fields.from, reading)
  // Tokens and NFTs are moved by the same call when it names their owner. This one no token knows.
  if (!asset.standard && readCall(data)?.functionName !== 'safeTransferFrom') {
    // Beside coins it would read like what one gets for them, by whatever name the contract gives itself.
    const isNamed = !toWhole(meta.transaction.value) || atAddress(reading.listed, contract)
    const shown = isNamed ? asset : { ...asset, symbol: undefined }
    const given = await countGiven(controller, asset, number)
    return { moved: { asset: shown, amount: fromSmallestUnit(given, asset.decimals ?? 0), to } }
  }
  const nft = { ...asset, tokenId: String(number), name: meta.nft_name, image: meta.nft_image }
  return { moved: { asset: nft, amount: tokenId === undefined ? '1' : String(units), to } }
}

/** What a dapp's transaction does. All of it is read from what will be signed. */
export async function describeRequest(controller: EvmController, meta: TransactionMeta, reading: Reading): Promise<Described> {
  const fields = meta.transaction as EvmTransaction
  const { from, to, data } = fields
  const parts = partsOf(data, reading.budget)
  const calls = parts?.length ? parts : [data ?? '0x'] // A list of no calls can still be one.
  if (calls.some(isGarbled)) throw new Error('The call of the transaction cannot be read.')
  const coin = { isNativeToken: true, symbol: controller.state.provider.ticker }
  const payment = { asset: coin, amount: fromSmallestUnit(fields.value, COIN_DECIMALS), to }
  // A new contract does at once whatever its maker has written.
  const unread = to ? await findUnread(controller, { ...fields, to }, calls, reading) : { assets: [] }
  const isKept = !unread && isGenuine(controller.chainId, to)
  const [returned, spent] = await Promise.all([
    isKept ? findReturned(controller, from, calls, reading) : [],
    findSpent(controller, fields, calls, isKept, reading),
  ])
  const told = { ...(unread && { unread }), ...(returned.length > 0 && { returned }) }
  const isOwnCode = unread?.isOfAll // There the names of tokens' calls mean nothing.
  const read = isOwnCode ? [] : calls.filter(readCall)
  const described = await Promise.all(read.map((call) => describeCall(controller, meta, call, reading)))
  if (parts) {
    const each = described.map(({ moved, ...rest }) => ({ payment: moved ?? { ...payment, amount: '0' }, ...rest }))
    return { payment, parts: [...spent, ...each], ...told }
  }
  if (spent.length) return { payment, parts: spent, ...told }
  const [{ moved, ...rest } = {}] = described
  // Contracts of NFTs may take coins with them.
  return moved && !toWhole(fields.value) ? { payment: moved, ...told } : { payment, ...(moved && { moved }), ...rest, ...told }
}
