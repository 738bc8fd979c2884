import { omit, pick } from 'es-toolkit'
import { erc20Abi } from 'viem'
import type { TokenRecord, TransactionMeta } from '@/data/engine/chainRecords'
import { TransactionTypes } from '@/data/transaction/codes'
import { type Asset, setEtherTransaction, setTransactionObject } from '@/data/transaction/slice'
import { strings } from '@/i18n/strings'
import { toLowerCaseEquals } from '@/lib/address'
import { renderFromTokenMinimalUnit, renderFromWei, renderToGwei } from '@/lib/amounts'
import { fromSmallestUnit, toHex, toSmallestUnit, toWhole } from '@/lib/exact'
import { type ChainUtils, EditGasOperation, GasType } from '@/wallet/chains/ChainUtils'
import { nftTransfer, readCall, tokenTransfer } from './callData'
import type { EvmController } from './EvmController'
import { type EvmTransaction, isEvmAddress } from './EvmTransaction'
import { DEFAULT_GAS_LIMIT, gweiToWei, paidWei } from './fees'

const COIN_DECIMALS = 18
const GWEI_DECIMALS = 9
const GAS_STEP = 1000n
const GWEI = 10n ** 9n

const fieldsOf = ({ transaction }: TransactionMeta) => transaction as EvmTransaction
const tokenAt = (tokens: TokenRecord[], address?: string) => tokens.find((token) => toLowerCaseEquals(token.address, address))

/** The token of a dapp's request. One that does not answer is shown by its bare number. */
async function findToken(controller: EvmController, address: string): Promise<Asset> {
  const listed = tokenAt(Object.values(controller.state.tokens), address)
  if (listed) return listed
  const read = <Answer>(functionName: string, countAs: string) =>
    controller.node.read<Answer>({ address, abi: erc20Abi, functionName, countAs })
  try {
    const [decimals, symbol] = await Promise.all([
      read<number>('decimals', 'getErc20TokenDecimals'),
      read<string>('symbol', 'getErc721AssetSymbol'),
    ])
    return { address, decimals, symbol }
  } catch {
    return { address, decimals: 0, symbol: 'ERC20' }
  }
}

function describeCoinTransfer({ from, to }: EvmTransaction, selectedAddress: string, unit: string) {
  const isReceived = toLowerCaseEquals(to, selectedAddress)
  const isSent = toLowerCaseEquals(from, selectedAddress)
  if (isReceived && isSent) return strings('transactions.self_sent_unit', { unit })
  return strings(isReceived ? 'transactions.received_unit' : 'transactions.sent_unit', { unit })
}

/** What the call data of a transaction did, where it was more than a transfer of coins. */
function describeCall({ from, to, data }: EvmTransaction, tokens: TokenRecord[]) {
  if (!to) return { actionKey: strings('transactions.contract_deploy') }
  const call = readCall(data)
  if (call?.functionName === 'transfer') {
    const [recipient, units] = call.args
    const token = tokenAt(tokens, to)
    const sent = { actionKey: strings('transactions.sent_tokens'), to: recipient.toLowerCase() }
    if (!token) return sent
    const amount = `${renderFromTokenMinimalUnit(units, token.decimals)} ${token.symbol}`
    return { ...sent, actionKey: `${sent.actionKey} ${token.symbol}`, amount }
  }
  if (call?.functionName === 'transferFrom') {
    const [owner, recipient, tokenId] = call.args
    const actionKey = strings('transactions.sent_collectible')
    return { actionKey, from: owner.toLowerCase(), to: recipient.toLowerCase(), tokenId: String(tokenId) }
  }
  const isApproval = call?.functionName === 'approve'
  return { actionKey: strings(isApproval ? 'transactions.approve' : 'transactions.smart_contract_interaction'), from }
}

export const EvmUtils: ChainUtils = {
  CAN_SUPPORT_SPEEDUP_CANCEL: true,
  CAN_SUPPORT_EDIT_GAS: true,
  explorerPath: 'tx/',
  isValidAddress: isEvmAddress,

  createTransactionObject({ selectedToken, amount, from, to }) {
    const { isNativeToken, tokenId, address, decimals = 0 } = selectedToken
    if (isNativeToken) return { from, to, value: amount }
    if (tokenId !== undefined) return { data: nftTransfer(from, to, tokenId), from, to: address, value: '0x0' }
    const data = tokenTransfer(to, toSmallestUnit(amount, decimals))
    return { data, from, to: address, value: '0x0', readableValue: amount }
  },

  async estimateGasPrice(controller, composed, proposeGasPrice) {
    const { assetType = TransactionTypes.NATIVE, selectedAsset } = composed
    const transfer = { ...composed, transaction: omit(composed.transaction, ['gas', 'gasPrice']) }
    const prepared = EvmUtils.prepareTransaction(transfer, assetType, selectedAsset)
    const proposed = proposeGasPrice ? gweiToWei(proposeGasPrice) : 0n
    const estimate = await controller.estimateGas(prepared).catch((error: unknown) => {
      if (prepared.data || !proposed) throw error
      return { gas: DEFAULT_GAS_LIMIT, gasPrice: '0x0' }
    })
    const [gas, price] = [toWhole(estimate.gas), proposed || toWhole(estimate.gasPrice)]
    return {
      gasLimit: String(gas),
      gasPrice: fromSmallestUnit(price, GWEI_DECIMALS),
      fee: renderFromWei(gas * price),
      transaction: { ...composed.transaction, gas: toHex(gas), gasPrice: toHex(price) },
    }
  },

  feeOf: (gasLimit, gasPrice) => fromSmallestUnit(toWhole(gasLimit) * gweiToWei(gasPrice), COIN_DECIMALS),

  prepareTransaction({ transaction }, assetType, asset) {
    const { gas, gasPrice, value = '0' } = transaction
    const isCoin = assetType === TransactionTypes.NATIVE
    return {
      ...transaction,
      ...(gas !== undefined && { gas: toHex(gas) }),
      ...(gasPrice !== undefined && { gasPrice: typeof gasPrice === 'number' ? toHex(gweiToWei(gasPrice)) : gasPrice }),
      ...(isCoin ? { value: toHex(toSmallestUnit(value, COIN_DECIMALS)) } : { value: '0x0', to: asset.address }),
      nft_name: asset.name,
      nft_image: asset.image,
    }
  },

  isApproval: (meta) => readCall(fieldsOf(meta).data)?.functionName === 'approve',

  async describeRequest(controller, meta) {
    const { id, origin } = meta
    const fields = fieldsOf(meta)
    const call = readCall(fields.data)
    if (call?.functionName !== 'transfer' || !fields.to || toWhole(fields.value)) {
      const readableValue = fromSmallestUnit(fields.value, COIN_DECIMALS)
      const transaction = { ...fields, readableValue, symbol: controller.state.provider.ticker }
      return { transaction: { ...meta, transaction }, action: setEtherTransaction({ id, origin, ...transaction }) }
    }
    const asset = await findToken(controller as EvmController, fields.to)
    const readableValue = fromSmallestUnit(call.args[1], asset.decimals ?? 0)
    const transaction = { ...fields, readableValue, symbol: asset.symbol }
    const type = 'INDIVIDUAL_TOKEN_TRANSACTION'
    const action = setTransactionObject({ type, selectedAsset: asset, id, origin, ...transaction })
    return { transaction: { ...meta, transaction }, action }
  },

  parseTransactionData({ transaction }, ticker) {
    const { gas = 0, value = 0, readableValue, symbol = ticker } = transaction
    return {
      gasPrice: fromSmallestUnit(paidWei(transaction as EvmTransaction), GWEI_DECIMALS),
      gas: String(toWhole(gas)),
      amount: readableValue ?? fromSmallestUnit(value, COIN_DECIMALS),
      symbol,
    }
  },

  editGasValue(meta, operation, gasType) {
    const fields = fieldsOf(meta)
    const price = fields.maxFeePerGas ? 'maxFeePerGas' : 'gasPrice'
    const [field, step, least] =
      gasType === GasType.GAS_LIMIT ? (['gas', GAS_STEP, toWhole(DEFAULT_GAS_LIMIT)] as const) : ([price, GWEI, 0n] as const)
    const edited = toWhole(fields[field] ?? 0) + (operation === EditGasOperation.INCREASE ? step : -step)
    return edited < least ? meta : { ...meta, transaction: { ...fields, [field]: toHex(edited) } }
  },

  decodeTransactionData(meta, { selectedAddress, ticker, tokens }) {
    const fields = fieldsOf(meta)
    const { from, to, data, gas = 0, gasUsed = 0, effectiveGasPrice, value } = fields
    const inCoins = (wei: bigint) => `${renderFromWei(wei)} ${ticker}`
    const coins = inCoins(toWhole(value))
    const isPlain = to && !data
    const price = toWhole(effectiveGasPrice ?? paidWei(fields))
    return {
      ...pick(meta, ['id', 'time', 'status', 'transactionHash', 'replacedBy', 'nft_image', 'nft_name']),
      from,
      to,
      tokenId: '',
      gas: String(toWhole(gas)),
      gasPrice: renderToGwei(paidWei(fields)),
      gasUsed: String(toWhole(gasUsed)),
      gasFee: inCoins(toWhole(gasUsed) * price),
      amount: isPlain || toWhole(value) ? coins : '',
      value: coins,
      ...(isPlain ? { actionKey: describeCoinTransfer(fields, selectedAddress, ticker) } : describeCall(fields, tokens)),
    }
  },
}
