import { configureStore } from '@reduxjs/toolkit'
import { beforeEach, expect, test, vi } from 'vitest'
import { approveHost, clearHosts, privacyReducer, setPrivacyMode } from '@/data/privacy/slice'
import { RpcError } from '@/lib/jsonRpc'
import { type Page, providerOf, type ProviderServices } from './pageProvider'

const OWN = '0x71C7656EC7ab88b098defB751B7401B5f6d8976F'
const STRANGER = '0x00000000000000000000000000000000000000aa'
const node = { ask: vi.fn(async (method: string, ...params: unknown[]): Promise<unknown> => [method, ...params]) }
const store = configureStore({ reducer: { privacy: privacyReducer } })
const services = {
  appVersion: '1.2.3',
  selectedAddress: () => OWN,
  selectedChainId: () => 56,
  controller: () => ({ node }) as never,
  exportPublicKey: () => '',
  store,
  askToConnect: vi.fn(async () => true),
  confirm: vi.fn(async () => true),
  tell: vi.fn(),
  put: vi.fn(async (request: object): Promise<unknown> => request),
  chains: () => [1, 56, 137].map((chain_id) => ({ chain_id })) as never,
  switchTo: vi.fn(async () => true),
} satisfies ProviderServices
const page = {
  hostname: 'kite.example',
  isHomepage: vi.fn(() => false),
  showTutorial: vi.fn(),
  removeFavorite: vi.fn(),
  scan: vi.fn<Page['scan']>(async () => 'wc:1'),
}
const answer = providerOf(page as Partial<Page> as Page, services)
const ask = (method: string, ...params: unknown[]) =>
  answer({ method, params }, async (request) => ['node', ...request.params]).catch(
    (error: RpcError) => `${error.code} ${error.message}`,
  )
beforeEach(() => {
  store.dispatch(clearHosts())
  vi.clearAllMocks()
})

const typed = (chainId: unknown) => JSON.stringify({ domain: { chainId } })
const added = { chainId: '0xa', chainName: 'Ten', rpcUrls: ['https://ten.example/'] }
const link = { scheme: 'ethereum', target_address: OWN }
const unpaid = { scheme: 'ethereum' }
test.each<{ request: Parameters<typeof ask>; answer: unknown; isKnown?: false; scanned?: Awaited<ReturnType<Page['scan']>> }>([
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
  { request: ['wallet_scanQRCode', '('], answer: expect.stringMatching(/^-32603 Invalid regular expression/) },
  { request: ['wallet_scanQRCode', '^0x'], scanned: link, answer: OWN },
  { request: ['wallet_scanQRCode'], scanned: unpaid, answer: JSON.stringify(unpaid) },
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
])('$request $scanned', async ({ request, answer, isKnown, scanned }) => {
  if (isKnown !== false) store.dispatch(approveHost('kite.example'))
  if (scanned) page.scan.mockResolvedValueOnce(scanned)
  expect(await ask(...request)).toEqual(answer)
})

test('a page sees the account once the user has agreed, and the user is only asked again if the page forces it', async () => {
  services.askToConnect.mockResolvedValueOnce(false)
  expect(await ask('eth_requestAccounts')).toBe('4001 User denied account authorization.')
  expect(await ask('eth_accounts')).toEqual([])
  for (const params of [[], [], [{ force: true }]])
    expect(await ask('eth_requestAccounts', ...params)).toEqual([OWN.toLowerCase()])
  expect(services.askToConnect).toHaveBeenCalledTimes(3)
  expect(store.getState().privacy.approvedHosts).toEqual({ 'kite.example': true })
  store.dispatch(clearHosts())
  expect(await ask('eth_accounts')).toEqual([])
  store.dispatch(setPrivacyMode(false))
  expect(await ask('eth_accounts')).toEqual([OWN])
  store.dispatch(setPrivacyMode(true))
})

test('a message for another chain shows a notice, but only for pages that may see the account', async () => {
  expect(await ask('eth_signTypedData_v4', OWN, typed(1))).toMatch(/Ethereum address/)
  expect(services.tell).not.toHaveBeenCalled()
  store.dispatch(approveHost('kite.example'))
  expect(await ask('eth_signTypedData_v4', OWN, typed(1))).toMatch(/different/)
  expect(services.tell).toHaveBeenCalledExactlyOnceWith('Active chainId is 0x38 but received 0x1')
})

test.each([true, false])('a favourite is only removed if the user agrees: %s', async (isSure) => {
  page.isHomepage.mockReturnValueOnce(true)
  services.confirm.mockResolvedValueOnce(isSure)
  expect(await ask('metamask_removeFavorite')).toEqual({})
  expect(services.confirm).toHaveBeenCalledOnce()
  expect(page.removeFavorite).toHaveBeenCalledTimes(isSure ? 1 : 0)
})

test('a refused payment or change of the chain is reported as an error', async () => {
  services.put.mockRejectedValueOnce(new Error('No'))
  expect(await ask('eth_sendTransaction', { from: OWN })).toBe('4001 User denied account authorization.')
  services.switchTo.mockResolvedValueOnce(false)
  expect(await ask('wallet_switchEthereumChain', { chainId: '0x1' })).toBe('4001 User rejected the request.')
  node.ask.mockResolvedValueOnce({ maxFeePerGas: '0x5' })
  expect(await ask('eth_getTransactionByHash', '0x00')).toEqual({ maxFeePerGas: '0x5', gasPrice: '0x5' })
})
