import type { Store } from '@reduxjs/toolkit'
import { EChainType } from '@/config/chainTypes'
import { approveHost } from '@/data/privacy/slice'
import type { RootState } from '@/data/state'
import { toLowerCaseEquals } from '@/lib/address'
import { RpcError } from '@/lib/jsonRpc'
import type { Question } from '@/ui/sheets/askInSheet'
import type { ConfirmationModal } from '@/ui/sheets/ConfirmationModal'
import type { ChainController } from '@/wallet/chains/ChainController'
import type { EvmController } from '@/wallet/chains/evm/EvmController'
import { accountAndData } from '@/walletconnect/messages'
import type { DappRequest } from '@/walletconnect/requests'
import { addChain, type PageChains, invalid, refusal, switchChain } from './chainRequests'
import { aptosHandlers, suiHandlers } from './otherFamilies'

/** The web page that sends the requests, and what the browser can do for it. */
export type Page = {
  hostname: string
  /** Whether it is the browser's own home page, which may control the browser. */
  isHomepage: () => boolean
  showAutocomplete: () => void
  showTutorial: () => void
  removeFavorite: () => void
  /** Resolves with the scanned text, or with the parts of a scanned payment link. */
  scan: () => Promise<string | { scheme: string; target_address?: string }>
}

export type ProviderServices = PageChains & {
  appVersion: string
  selectedAddress: () => string | undefined
  /** Undefined while the wallet is locked. */
  controller: () => ChainController | undefined
  /** The public key of the selected account. Throws while the wallet is locked. */
  exportPublicKey: () => string | Promise<string>
  /** Knows which pages may see the account. */
  store: Pick<Store<Pick<RootState, 'privacy'>>, 'getState' | 'dispatch'>
  /** Asks the user whether the page may see the account. */
  askToConnect: () => Promise<boolean>
  confirm: (question: Omit<Parameters<typeof ConfirmationModal>[0], keyof Question<boolean>>) => Promise<boolean>
  /** Shows a notice until the user closes it. */
  tell: (text: string) => void
  /** Asks the user about a payment or a message, as for a connected dapp. */
  put: (request: DappRequest['params']['request']) => Promise<unknown>
}

type Request = { id?: unknown; method: string; params?: any }
type Next = (request: Request) => Promise<unknown>
export type Handler = (params: any, request: Request) => unknown

/** The index of the block parameter, by method. Pages may leave this parameter out, and then mean the latest block. */
const blockIndexes: Record<string, number> = {
  eth_getStorageAt: 2,
  eth_getBalance: 1,
  eth_getCode: 1,
  eth_getTransactionCount: 1,
  eth_call: 1,
  eth_getBlockByNumber: 0,
}

const hexOf = (chainId: unknown) => `0x${Number(chainId).toString(16)}`
const NO_ACCOUNT = 'User denied account authorization.'

/**
 * The wallet's provider for web pages. Nothing uses it yet: the app's own browser does not offer it to pages. Returns the
 * function that answers a page's requests. It passes requests that the wallet does not handle to `next`, the chain's node. All
 * errors are `RpcError`s.
 */
export function providerOf(page: Page, services: ProviderServices) {
  const privacy = () => services.store.getState().privacy
  const hasAccess = () => !privacy().privacyMode || Object.hasOwn(privacy().approvedHosts, page.hostname)
  const accounts = () => [hasAccess() && services.selectedAddress()].filter((address) => typeof address === 'string')
  const chainId = () => hexOf(services.selectedChainId() ?? 0)
  function node() {
    const controller = services.controller() as EvmController | undefined
    if (!controller) throw new RpcError('The wallet is locked.')
    return controller.node
  }
  const ask: Handler = (params = [], { method }) => node().ask(method, ...params)

  async function connect(params: any) {
    const isAsked = privacy().privacyMode && (params?.[0]?.force || !hasAccess())
    if (isAsked && !(await services.askToConnect())) throw refusal(NO_ACCOUNT)
    if (isAsked) services.store.dispatch(approveHost(page.hostname))
    return accounts().map((address) => address.toLowerCase())
  }

  /** Older pages read `gasPrice`, which EIP-1559 transactions do not have. */
  const findTransaction: Handler = async (params, request) => {
    const found: any = await ask(params, request)
    return found?.maxFeePerGas && !found.gasPrice ? { ...found, gasPrice: found.maxFeePerGas } : found
  }

  function requireOwn(address: unknown) {
    if (!toLowerCaseEquals(address as string, accounts()[0]))
      throw invalid('Invalid parameters: must provide an Ethereum address.')
  }
  function sign(method: string, from: unknown, data: unknown) {
    requireOwn(from)
    return services.put({ method, params: method === 'personal_sign' ? [data, from] : [from, data] })
  }

  /** The signature is only valid on the chain that the domain names, which must be the selected one. */
  const signTyped: Handler = ([from, data]) => {
    requireOwn(from) // Must come first: only pages that may see the account can show notices.
    const { domain } = JSON.parse(data)
    if (domain.chainId && hexOf(domain.chainId) !== chainId()) {
      services.tell(`Active chainId is ${chainId()} but received ${hexOf(domain.chainId)}`)
      throw invalid('Invalid parameters: active chainId is different than the one provided.')
    }
    return sign('eth_signTypedData_v4', from, data)
  }

  const scan: Handler = async ([form]) => {
    const scanned = await page.scan()
    const text = typeof scanned === 'string' ? scanned : (scanned.target_address ?? JSON.stringify(scanned))
    if (text.match(form)) return text
    throw new RpcError('NO_REGEX_MATCH', undefined, text)
  }

  /** The page gets its answer without waiting for the user's. */
  async function removeFavorite() {
    const isSure = await services.confirm({
      title: 'browser.remove_bookmark_title',
      content: 'browser.remove_bookmark_msg',
      cancelText: 'browser.cancel',
      confirmText: 'browser.yes',
    })
    if (isSure) page.removeFavorite()
  }

  const unsupported = () => {
    throw new RpcError('Method not supported.', -32004)
  }
  const atHome = (act: () => void, answer: unknown) => () => {
    if (!page.isHomepage()) throw new RpcError('Forbidden.', 4100)
    act()
    return answer
  }

  const handlers: Record<string, Handler> = {
    eth_getTransactionByHash: findTransaction,
    eth_getTransactionByBlockHashAndIndex: findTransaction,
    eth_getTransactionByBlockNumberAndIndex: findTransaction,
    eth_call: ask,
    eth_gasPrice: ask,
    eth_getTransactionReceipt: ask,
    eth_chainId: chainId,
    eth_requestAccounts: connect,
    eth_accounts: accounts,
    eth_coinbase: () => accounts()[0] ?? null,
    eth_sendTransaction: (params, { method }) =>
      services.put({ method, params }).catch(() => {
        throw refusal(NO_ACCOUNT)
      }),
    eth_signTransaction: unsupported,
    eth_sign: unsupported, // `eth_sign` signs any hash, including that of a payment.
    personal_sign: (params) => sign('personal_sign', ...accountAndData(params, true)),
    eth_signTypedData: (params) => sign('eth_signTypedData', ...accountAndData(params, true)),
    eth_signTypedData_v3: signTyped,
    eth_signTypedData_v4: signTyped,
    wallet_addEthereumChain: (params) => addChain(params, services),
    wallet_switchEthereumChain: (params) => switchChain(params, services),
    wallet_watchAsset: unsupported, // Users add tokens themselves.
    wallet_scanQRCode: scan,
    // Pages recognise a wallet by these names.
    web3_clientVersion: () => `MetaMask/${services.appVersion}/Mobile`,
    metamask_getProviderState: () => ({ accounts: accounts(), chainId: chainId() }),
    metamask_logWeb3ShimUsage: () => null,
    metamask_removeFavorite: atHome(() => void removeFavorite(), {}),
    metamask_showTutorial: atHome(page.showTutorial, true),
    metamask_showAutocomplete: atHome(page.showAutocomplete, true),
  }

  /** Aptos and Sui have methods of their own. The other families share theirs. */
  function handlersNow() {
    const controller = services.controller()
    const tables = { [EChainType.APTOS]: aptosHandlers, [EChainType.SUI]: suiHandlers }
    const table = tables[controller?.chainType as keyof typeof tables] as typeof aptosHandlers | undefined
    if (!controller || !table) return handlers
    const from = services.selectedAddress()
    return table({
      controller,
      connect,
      account: () => accounts()[0],
      exportPublicKey: services.exportPublicKey,
      pay: (transaction) => services.put({ method: 'eth_sendTransaction', params: [{ from, ...transaction }] }),
      sign: (text) => services.put({ method: 'personal_sign', params: [text, from] }),
    })
  }

  async function answer(request: Request, next: Next) {
    const params = Array.isArray(request.params) ? [...request.params] : request.params
    const index = blockIndexes[request.method]
    if (index !== undefined && Array.isArray(params)) params[index] ??= 'latest'
    const asked = { ...request, params }
    const known = handlersNow()
    return Object.hasOwn(known, request.method) ? known[request.method]!(params, asked) : next(asked)
  }
  return (request: Request, next: Next) =>
    answer(request, next).catch((failure: Error) => {
      throw failure instanceof RpcError ? failure : new RpcError(failure.message)
    })
}
