import type { RpcEntry } from '@/data/general/records'
import { RpcError } from '@/lib/jsonRpc'
import { isValidHttpUrl } from '@/lib/texts'

/** Ethereum counts as known even before the back end has sent its list of chains. */
const ALWAYS_KNOWN = 1
/**
 * EIP-155 signatures contain about twice the chain id. Above this limit JavaScript would round it, and signatures for two chains
 * could be the same.
 */
const MAX_SAFE_CHAIN_ID = 4503599627370476
const ADDED_KEYS = ['chainId', 'chainName', 'blockExplorerUrls', 'nativeCurrency', 'rpcUrls', 'iconUrls']

export const refusal = (message = 'User rejected the request.') => new RpcError(message, 4001)
export const invalid = (message: string, received?: unknown) => {
  const text = typeof received === 'string' ? received : JSON.stringify(received)
  return new RpcError(received === undefined ? message : `${message} Received:\n${text}`, -32602)
}

export type PageChains = {
  chains: () => RpcEntry[]
  selectedChainId: () => number | undefined
  /** Asks the user. Resolves with whether the chain is selected now. */
  switchTo: (chainId: number) => Promise<boolean>
}

/** Reads the parameter object of a request to switch to a chain or to add one. Refuses unknown keys. */
function readRecord(params: unknown, keys: string[]) {
  const record: unknown = Array.isArray(params) ? params[0] : undefined
  if (typeof record !== 'object' || !record) throw invalid('Expected single, object parameter.', params ?? null)
  const unknownKeys = Object.keys(record).filter((key) => !keys.includes(key))
  if (unknownKeys.length) throw invalid(`Received unexpected keys on object parameter. Unsupported keys:\n${unknownKeys.join()}`)
  return record as Record<string, any>
}

function readChainId(value: unknown) {
  if (typeof value !== 'string' || !/^0x[1-9a-f][\da-f]*$/i.test(value))
    throw invalid("Expected 0x-prefixed, unpadded, non-zero hexadecimal string 'chainId'.", value ?? null)
  const chainId = Number(value)
  if (chainId > MAX_SAFE_CHAIN_ID)
    throw invalid(`Invalid chain ID "${value.toLowerCase()}": numerical value greater than max safe value.`, value)
  return chainId
}

/** Resolves with null when the chain is selected. */
async function selectChain(chainId: number, { selectedChainId, switchTo }: PageChains) {
  if (selectedChainId() !== chainId && !(await switchTo(chainId))) throw refusal()
  return null
}

const isKnown = (chainId: number, { chains }: PageChains) => chains().some(({ chain_id }) => chain_id === chainId)

export async function switchChain(params: unknown, services: PageChains) {
  const { chainId: hexId } = readRecord(params, ['chainId'])
  const chainId = readChainId(hexId)
  if (isKnown(chainId, services) || chainId === ALWAYS_KNOWN) return selectChain(chainId, services)
  const name = String(hexId).toLowerCase()
  throw new RpcError(`Unrecognized chain ID "${name}". Try adding the chain using wallet_addEthereumChain first.`, 4902)
}

const hasHttps = (urls: unknown) =>
  Array.isArray(urls) && urls.some((url) => typeof url === 'string' && /^https:/i.test(url) && isValidHttpUrl(url))

/** Pages cannot add chains: one that the back end lists is selected, and any other is refused. */
export async function addChain(params: unknown, services: PageChains) {
  const { chainId: hexId, chainName, blockExplorerUrls, nativeCurrency, rpcUrls } = readRecord(params, ADDED_KEYS)
  if (!hasHttps(rpcUrls)) throw invalid("Expected an array with at least one valid string HTTPS url 'rpcUrls'.", rpcUrls ?? null)
  if (blockExplorerUrls && !hasHttps(blockExplorerUrls))
    throw invalid("Expected null or array with at least one valid string HTTPS URL 'blockExplorerUrl'.", blockExplorerUrls)
  const chainId = readChainId(hexId)
  if (isKnown(chainId, services)) return selectChain(chainId, services)

  if (!chainName || typeof chainName !== 'string') throw invalid("Expected non-empty string 'chainName'.", chainName ?? null)
  if (nativeCurrency) {
    const { decimals, symbol } = nativeCurrency
    if (decimals !== 18) throw invalid("Expected the number 18 for 'nativeCurrency.decimals'.", decimals ?? null)
    if (typeof symbol !== 'string' || !/^.{2,6}$/.test(symbol))
      throw invalid("Expected 2-6 character string 'nativeCurrency.symbol'.", symbol ?? null)
  }
  throw refusal()
}
