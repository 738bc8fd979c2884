import { EChainType } from '@/config/domain'
import { toLowerCaseEquals } from '@/lib/address'
import { RpcError } from '@/lib/jsonRpc'
import type { ChainController } from '@/wallet/chains/ChainController'
import type { EvmController } from '@/wallet/chains/evm/EvmController'
import { accountAndData } from '@/walletconnect/messages'
import type { DappRequest } from '@/walletconnect/requests'
import { addChain, type ChainWorld, invalid, refusal, switchChain } from './chainRequests'
import { aptosHandlers, suiHandlers } from './otherFamilies'

/** The page that asks, as the browser around it knows it. */
export type Page = {
  hostname: string
  /** Whether it is the browser's own first page, which may steer the browser. */
  isHomepage: () => boolean
  showAutocomplete: () => void
  showTutorial: () => void
  removeFavorite: () => void
  /** Ends with the scanned text. */
  scan: () => Promise<string>
}

export type ProviderWorld = ChainWorld & {
  appVersion: string
  selectedAddress: () => string | undefined
  /** Nothing while the wallet is locked. */
  controller: () => ChainController | undefined
  /** Of the selected account. Fails while the wallet is locked. */
  exportPublicKey: () => string | Promise<string>
  isPrivate: () => boolean
  approvedHosts: () => Record<string, true>
  approveHost: (hostname: string) => void
  /** Asks the user whether the page may see the account. */
  askToConnect: () => Promise<boolean>
  /** Puts a payment or a message to the user, as for a connected site. */
  put: (request: DappRequest['params']['request']) => Promise<unknown>
}

type Request = { id?: unknown; method: string; params?: any }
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

const NO_ACCOUNT = 'User denied account authorization.'

/**
 * The wallet as a web page finds it inside a browser; the app's own gives its pages none. Gives the function that answers the
 * page's requests; what the wallet does not answer itself is for `next`, the chain's node. Failures are `RpcError`s.
 */
export function providerOf(page: Page, world: ProviderWorld) {
  const hasAccess = () => !world.isPrivate() || Object.hasOwn(world.approvedHosts(), page.hostname)
  const accounts = () => [hasAccess() && world.selectedAddress()].filter((address) => typeof address === 'string')
  const chainId = () => `0x${(world.selectedChainId() ?? 0).toString(16)}`
  function node() {
    const controller = world.controller() as EvmController | undefined
    if (!controller) throw new RpcError('The wallet is locked.')
    return controller.node
  }
  const ask: Handler = (params = [], { method }) => node().ask(method, ...params)

  async function connect(params: any) {
    const isAsked = world.isPrivate() && (params?.[0]?.force || !hasAccess())
    if (isAsked && !(await world.askToConnect())) throw refusal(NO_ACCOUNT)
    if (isAsked) world.approveHost(page.hostname)
    return accounts().map((address) => address.toLowerCase())
  }

  /** Older pages read one price, which newer transactions no longer have. */
  const findTransaction: Handler = async (params, request) => {
    const found: any = await ask(params, request)
    return found?.maxFeePerGas && !found.gasPrice ? { ...found, gasPrice: found.maxFeePerGas } : found
  }

  function sign(method: string, from: unknown, data: unknown) {
    if (!toLowerCaseEquals(from as string, accounts()[0])) throw invalid('Invalid parameters: must provide an Ethereum address.')
    return world.put({ method, params: method === 'personal_sign' ? [data, from] : [from, data] })
  }

  /** The domain names the chain for which the signature is good. */
  const signTyped: Handler = ([from, data]) => {
    const { domain } = JSON.parse(data)
    const isHere = !domain.chainId || Number(domain.chainId) === world.selectedChainId()
    if (!isHere) throw invalid('Invalid parameters: active chainId is different than the one provided.')
    return sign('eth_signTypedData_v4', from, data)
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
      world.put({ method, params }).catch(() => {
        throw refusal(NO_ACCOUNT)
      }),
    eth_signTransaction: unsupported,
    eth_sign: unsupported, // It would sign any payment.
    personal_sign: (params) => sign('personal_sign', ...accountAndData(params, true)),
    eth_signTypedData: (params) => sign('eth_signTypedData', ...accountAndData(params, true)),
    eth_signTypedData_v3: signTyped,
    eth_signTypedData_v4: signTyped,
    wallet_addEthereumChain: (params) => addChain(params, world),
    wallet_switchEthereumChain: (params) => switchChain(params, world),
    wallet_watchAsset: unsupported, // The user chooses his tokens.
    async wallet_scanQRCode([form]) {
      const text = await page.scan()
      if (text.match(form)) return text
      throw new RpcError('NO_REGEX_MATCH', undefined, text)
    },
    // Pages know wallets by these names.
    web3_clientVersion: () => `MetaMask/${world.appVersion}/Mobile`,
    metamask_getProviderState: () => ({ accounts: accounts(), chainId: chainId() }),
    metamask_logWeb3ShimUsage: () => null,
    metamask_removeFavorite: atHome(page.removeFavorite, {}),
    metamask_showTutorial: atHome(page.showTutorial, true),
    metamask_showAutocomplete: atHome(page.showAutocomplete, true),
  }

  /** Aptos and Sui have methods of their own; whatever the other families lack goes to their node. */
  function handlersNow() {
    const controller = world.controller()
    const tables = { [EChainType.APTOS]: aptosHandlers, [EChainType.SUI]: suiHandlers }
    const table = tables[controller?.chainType as keyof typeof tables] as typeof aptosHandlers | undefined
    if (!controller || !table) return handlers
    const from = world.selectedAddress()
    return table({
      controller,
      connect,
      account: () => accounts()[0],
      exportPublicKey: world.exportPublicKey,
      pay: (transaction) => world.put({ method: 'eth_sendTransaction', params: [{ from, ...transaction }] }),
      sign: (text) => world.put({ method: 'personal_sign', params: [text, from] }),
    })
  }

  return async (request: Request, next: (request: Request) => Promise<unknown>) => {
    const params = Array.isArray(request.params) ? [...request.params] : request.params
    const place = blockPlaces[request.method]
    if (place !== undefined && Array.isArray(params)) params[place] ??= 'latest'
    const asked = { ...request, params }
    const known = handlersNow()
    return Object.hasOwn(known, request.method) ? known[request.method]!(params, asked) : next(asked)
  }
}
