import { beforeEach, expect, test, vi } from 'vitest'
import { RpcError } from '@/lib/jsonRpc'
import { type Page, providerOf, type ProviderWorld } from './pageProvider'

const OWN = '0x71C7656EC7ab88b098defB751B7401B5f6d8976F'
const STRANGER = '0x00000000000000000000000000000000000000aa'
const node = { ask: vi.fn(async (method: string, ...params: unknown[]): Promise<unknown> => [method, ...params]) }
const hosts: Record<string, true> = {}
const world = {
  appVersion: '1.2.3',
  selectedAddress: () => OWN,
  selectedChainId: () => 56,
  controller: () => ({ node }) as never,
  exportPublicKey: () => '',
  isPrivate: () => true,
  approvedHosts: () => hosts,
  approveHost: (hostname: string) => void (hosts[hostname] = true),
  askToConnect: vi.fn(async () => true),
  put: vi.fn(async (request: object): Promise<unknown> => request),
  chains: () => [1, 56, 137].map((chain_id) => ({ chain_id })) as never,
  switchTo: vi.fn(async () => true),
} satisfies ProviderWorld
const page = { hostname: 'kite.example', isHomepage: () => false, showTutorial: vi.fn(), scan: async () => 'wc:1' }
const answer = providerOf(page as Partial<Page> as Page, world)
const ask = (method: string, ...params: unknown[]) =>
  answer({ method, params }, async (request) => ['node', ...request.params]).catch(
    (error: RpcError) => `${error.code} ${error.message}`,
  )
beforeEach(() => {
  delete hosts['kite.example']
})

const typed = (chainId: unknown) => JSON.stringify({ domain: { chainId } })
const added = { chainId: '0xa', chainName: 'Ten', rpcUrls: ['https://ten.example/'] }
test.each<{ request: Parameters<typeof ask>; answer: unknown; isKnown?: false }>([
  { request: ['eth_accounts'], answer: [], isKnown: false },
  { request: ['eth_coinbase'], answer: null, isKnown: false },
  { request: ['personal_sign', '0x00', OWN], answer: expect.stringMatching(/^-32602 .*Ethereum address/), isKnown: false },
  { request: ['eth_accounts'], answer: [OWN] },
  { request: ['eth_chainId'], answer: '0x38' },
  { request: ['eth_getBalance', OWN], answer: ['node', OWN, 'latest'] },
  { request: ['eth_call', { to: OWN }], answer: ['eth_call', { to: OWN }, 'latest'] },
  { request: ['eth_getBlockByNumber'], answer: ['node', 'latest'] },
  { request: ['toString'], answer: ['node'] },
  { request: ['personal_sign', '0x00', OWN], answer: { method: 'personal_sign', params: ['0x00', OWN] } },
  { request: ['personal_sign', OWN, '0x00'], answer: { method: 'personal_sign', params: ['0x00', OWN] } },
  { request: ['personal_sign', '0x00', STRANGER], answer: expect.stringMatching(/^-32602/) },
  { request: ['eth_signTypedData_v4', OWN, typed('0x38')], answer: expect.objectContaining({ params: [OWN, typed('0x38')] }) },
  { request: ['eth_signTypedData_v4', OWN, typed(1)], answer: expect.stringMatching(/^-32602 .*different/) },
  { request: ['eth_signTransaction', {}], answer: expect.stringMatching(/^-32004/) },
  { request: ['web3_clientVersion'], answer: 'MetaMask/1.2.3/Mobile' },
  { request: ['metamask_showTutorial'], answer: '4100 Forbidden.' },
  { request: ['wallet_scanQRCode', '^wc:'], answer: 'wc:1' },
  { request: ['wallet_scanQRCode', '^0x'], answer: '-32603 NO_REGEX_MATCH' },
  { request: ['wallet_switchEthereumChain', { chainId: '0x89' }], answer: null },
  {
    request: ['wallet_switchEthereumChain', { chainId: '0xa' }],
    answer: expect.stringMatching(/^4902 Unrecognized chain ID "0xa"/),
  },
  { request: ['wallet_switchEthereumChain', { chainId: '0x01' }], answer: expect.stringMatching(/^-32602 Expected 0x-prefixed/) },
  {
    request: ['wallet_switchEthereumChain', { chainId: '0xfffffffffffed' }],
    answer: expect.stringMatching(/^-32602 Invalid chain ID/),
  },
  {
    request: ['wallet_switchEthereumChain', { chainId: '0x1', odd: 1 }],
    answer: expect.stringMatching(/Unsupported keys:\nodd/),
  },
  { request: ['wallet_addEthereumChain', { ...added, chainId: '0x38' }], answer: null },
  { request: ['wallet_addEthereumChain', added], answer: '4001 User rejected the request.' },
  {
    request: ['wallet_addEthereumChain', { ...added, rpcUrls: ['http://ten.example'] }],
    answer: expect.stringMatching(/^-32602.*HTTPS/),
  },
  {
    request: ['wallet_addEthereumChain', { ...added, nativeCurrency: { decimals: 8 } }],
    answer: expect.stringMatching(/number 18/),
  },
])('$request', async ({ request, answer, isKnown }) => {
  if (isKnown !== false) world.approveHost('kite.example')
  expect(await ask(...request)).toEqual(answer)
})

test('a page sees the account once the user has agreed, and is asked again only where it insists', async () => {
  world.askToConnect.mockResolvedValueOnce(false)
  expect(await ask('eth_requestAccounts')).toBe('4001 User denied account authorization.')
  expect(await ask('eth_accounts')).toEqual([])
  for (const params of [[], [], [{ force: true }]])
    expect(await ask('eth_requestAccounts', ...params)).toEqual([OWN.toLowerCase()])
  expect(world.askToConnect).toHaveBeenCalledTimes(3)
  expect(hosts).toEqual({ 'kite.example': true })
})

test('a refused payment or switch is no success', async () => {
  world.put.mockRejectedValueOnce(new Error('No'))
  expect(await ask('eth_sendTransaction', { from: OWN })).toBe('4001 User denied account authorization.')
  world.switchTo.mockResolvedValueOnce(false)
  expect(await ask('wallet_switchEthereumChain', { chainId: '0x1' })).toBe('4001 User rejected the request.')
  node.ask.mockResolvedValueOnce({ maxFeePerGas: '0x5' })
  expect(await ask('eth_getTransactionByHash', '0x00')).toEqual({ maxFeePerGas: '0x5', gasPrice: '0x5' })
})
