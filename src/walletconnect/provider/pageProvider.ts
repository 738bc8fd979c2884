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

/** The page that asks, as the browser around it knows it. */
export type Page = {
  hostname: string
  /** Whether it is the browser's own first page, which may steer the browser. */
  isHomepage: () => boolean
  showAutocomplete: () => void
  showTutorial: () => void
  removeFavorite: () => void
  /** Ends with the scanned text, or with the payment link that it was. */
  scan: () => Promise<string | { scheme: string; target_address?: string }>
}

export type ProviderServices = PageChains & {
  appVersion: string
  selectedAddress: () => string | undefined
  /** Nothing while the wallet is locked. */
  controller: () => ChainController | undefined
  /** Of the selected account. Fails while the wallet is locked. */
  exportPublicKey: () => string | Promise<string>
  /** Knows which pages may see the account. */
  store: Pick<Store<Pick<RootState, 'privacy'>>, 'getState' | 'dispatch'>
  /** Asks the user whether the page may see the account. */
  askToConnect: () => Promise<boolean>
  confirm: (question: Omit<Parameters<typeof ConfirmationModal>[0], keyof Question<boolean>>) => Promise<boolean>
  /** Shows a notice, which the user closes. */
  tell: (text: string) => void
  /** Puts a payment or a message to the user, as for a connected site. */
  put: (request: DappRequest['params']['request']) => Promise<unknown>
}

type Request = { id?: unknown; method: string; params?: any }
type Next = (request: Request) => Promise<unknown>
export type Handler = (params: any, request: Request) => unknown

/** Where a node method names its block, which pages may leave out. */
const blockPlaces: Record<string, number> = {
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
 * The wallet as a web page finds it inside a browser; the app's own gives its pages none. Gives the function that answers the
 * page's requests; what the wallet does not answer itself is for `next`, the chain's node. Failures are `RpcError`s.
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

  /** Older pages read one price, which newer transactions no longer have. */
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

  /** The domain names the chain for which the signature is good. */
  const signTyped: Handler = ([from, data]) => {
    requireOwn(from) // A stranger's page shows no notices.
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

  /** The page has its answer before the user has given his. */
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
    eth_sign: unsupported, // It would sign any payment.
    personal_sign: (params) => sign('personal_sign', ...accountAndData(params, true)),
    eth_signTypedData: (params) => sign('eth_signTypedData', ...accountAndData(params, true)),
    eth_signTypedData_v3: signTyped,
    eth_signTypedData_v4: signTyped,
    wallet_addEthereumChain: (params) => addChain(params, services),
    wallet_switchEthereumChain: (params) => switchChain(params, services),
    wallet_watchAsset: unsupported, // The user chooses his tokens.
    wallet_scanQRCode: scan,
    // Pages know wallets by these names.
    web3_clientVersion: () => `MetaMask/${services.appVersion}/Mobile`,
    metamask_getProviderState: () => ({ accounts: accounts(), chainId: chainId() }),
    metamask_logWeb3ShimUsage: () => null,
    metamask_removeFavorite: atHome(() => void removeFavorite(), {}),
    metamask_showTutorial: atHome(page.showTutorial, true),
    metamask_showAutocomplete: atHome(page.showAutocomplete, true),
  }

  /** Aptos and Sui have methods of their own; whatever the other families lack goes to their node. */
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
    const place = blockPlaces[request.method]
    if (place !== undefined && Array.isArray(params)) params[place] ??= 'latest'
    const asked = { ...request, params }
    const known = handlersNow()
    return Object.hasOwn(known, request.method) ? known[request.method]!(params, asked) : next(asked)
  }
  return (request: Request, next: Next) =>
    answer(request, next).catch((failure: Error) => {
      throw failure instanceof RpcError ? failure : new RpcError(failure.message)
    })
}
