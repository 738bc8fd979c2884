import { CHAIN_LIST_DEFAULT } from '@/config/chains'
import { pick } from 'es-toolkit'
import { ENetworkType } from '@/config/chainTypes'
import { aptosNodeAt } from '@/wallet/chains/aptos/aptosNode'
import { movedBy as movedOnAptos, USUAL_FEE as APTOS_FEE } from '@/wallet/chains/aptos/calls'
import type { ChainController } from '@/wallet/chains/ChainController'
import { movedBy as movedOnSui, USUAL_FEE as SUI_FEE } from '@/wallet/chains/sui/calls'
import { suiNodeAt } from '@/wallet/chains/sui/suiNode'
import type { Handler } from './pageProvider'

/** What the handlers need from the wallet. */
type Access = {
  controller: ChainController
  /** The selected address, if the page may see it. */
  account: () => string | undefined
  /** Rejects when the user refuses. */
  connect: (params: unknown) => Promise<unknown>
  /** Throws while the wallet is locked. */
  exportPublicKey: () => string | Promise<string>
  /** Asks the user to confirm a payment. Resolves with its hash. */
  pay: (transaction: object) => Promise<unknown>
  sign: (text: string) => Promise<unknown>
}

const with0x = (text: unknown) => String(text).replace(/^(0x)?/, '0x')
/** These methods do nothing. Pages only check that they exist. */
const idle = (...names: string[]) => Object.fromEntries(names.map((name) => [name, () => ({})]))

/** The methods that pages call on an Aptos wallet. */
export function aptosHandlers({ controller, account, connect, exportPublicKey, pay, sign }: Access): Record<string, Handler> {
  const node = () => aptosNodeAt(controller.state.provider.rpcTarget ?? '')
  const show = async () => (account() ? { publicKey: with0x(await exportPublicKey()), address: with0x(account()) } : {})
  const lastHash = () => controller.state.transactions.at(-1)?.transactionHash ?? {}
  const chain = CHAIN_LIST_DEFAULT.find(({ chainId }) => chainId === controller.chainId)

  return {
    ...idle('signGenericTransaction', 'createCollection', 'createToken', 'getTransactions', 'getTransaction'),
    ...idle('getAccountTransactions', 'onAccountChanged', 'accountChanged'),
    getNetworkURL: () => '',
    async connect(params, { id }) {
      await connect(params)
      return { ...(await show()), method: 'connected', status: 200, tabId: id, id: '1' }
    },
    disconnect: () => ({ id: 5, method: 'disconnect' }),
    account: show,
    network: () => (chain?.network === ENetworkType.TEST_NET ? 'Testnet' : 'Mainnet'),
    async generateTransaction({ payload, options }) {
      try {
        const { function: path, arguments: args = [], type_arguments = [] } = payload
        const call = { function: path, arguments: args, type_arguments }
        const { to, value, symbol } = movedOnAptos(call, account() ?? '')
        const gasLimit = String(options?.max_gas_amount || APTOS_FEE.gasLimit)
        const gasPrice = String(options?.gas_unit_price || APTOS_FEE.gasPrice)
        return String(await pay({ to, value, symbol, gasLimit, gasPrice, call }))
      } catch {
        return {} // Pages get the same answer to an error and to a refusal.
      }
    },
    signTransaction() {
      if (!controller.state.transactions.length) throw new Error('There is no transaction yet.')
      return lastHash()
    },
    signAndSubmitTransaction: lastHash,
    martianSignAndSubmitTransaction: lastHash,
    martianSignTransaction: lastHash,
    submitTransaction: lastHash,
    signMessage: async (params) => ({ signature: with0x(await sign(params.message)), ...params, prefix: 'APTOS' }),
    getChainId: () => ({ chainId: 2 }),
    async getAccount() {
      const known = account() && (await node().ask<object>(`accounts/${with0x(account())}`))
      return known ? pick(known as Record<string, unknown>, ['sequence_number', 'authentication_key']) : {}
    },
    getAccountResources: async () => (account() && (await node().ask(`accounts/${with0x(account())}/resources`))) || [],
    getLedgerInfo: () => node().ledger(),
    tavrin_getSelectedAddress: () => (account() ? { address: account() } : {}),
  }
}

/** The methods that pages call on a Sui wallet. */
export function suiHandlers({ controller, account, connect, pay }: Access): Record<string, Handler> {
  const node = () => suiNodeAt(controller.state.provider.rpcTarget ?? '')
  return {
    ...idle('getActiveChain', 'executeMoveCall', 'executeSerializedMoveCall'),
    hasPermissions: () => !!account(),
    requestPermissions: async (params) => !!(await connect(params)),
    getAccounts: () => (account() ? [account()] : []),
    async signAndExecuteTransaction({ transaction: call }) {
      try {
        const { to, value } = movedOnSui(call)
        const gasLimit = String(call.data.gasBudget || SUI_FEE.gasLimit)
        const gasPrice = String(await node().ask('sui_getReferenceGasPrice'))
        const digest = await pay({ to, value, symbol: 'SUI', gasLimit, gasPrice, call })
        return (await node().ask<{ effects: object }>('sui_getTransaction', digest)).effects
      } catch {
        return {} // Pages get the same answer to an error and to a refusal.
      }
    },
  }
}
