import { configureStore } from '@reduxjs/toolkit'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { EChainType } from '@/config/chainTypes'
import { approveHost, privacyReducer } from '@/data/privacy/slice'
import { type Page, providerOf, type ProviderServices } from './pageProvider'

const OWN = 'aa'.repeat(32)
const call = { function: '0x1::coin::transfer', arguments: ['0xbb', '150000000'], type_arguments: ['0x1::aptos_coin::AptosCoin'] }
const paid = { kind: 'paySui', data: { inputCoins: ['c'], recipients: ['0xbb'], amounts: [1_500_000_000] } }
const state = { provider: { rpcTarget: 'http://node.example/v1' }, transactions: [] as object[] }
const chains = {
  Aptos: { chainType: EChainType.APTOS, chainId: 2120000001, state },
  Sui: { chainType: EChainType.SUI, chainId: 2090000001, state },
}
type Chain = keyof typeof chains

const put = vi.fn(async (_request: object): Promise<unknown> => 'hash')
const askToConnect = vi.fn(async () => true)
beforeEach(() => {
  put.mockClear()
  state.transactions = []
  const rpc = { sui_getReferenceGasPrice: 3, sui_getTransaction: { effects: { status: 'done' } } }
  const fetch = async (url: string, { body }: { body?: string } = {}) =>
    Response.json(
      body ? { result: rpc[JSON.parse(body).method as keyof typeof rpc] } : { chain_id: 2, sequence_number: '7', url },
    )
  vi.stubGlobal('fetch', fetch)
})
afterEach(() => void vi.unstubAllGlobals())

function ask(chain: Chain, method: string, params: unknown, isKnown: boolean) {
  const store = configureStore({ reducer: { privacy: privacyReducer } })
  if (isKnown) store.dispatch(approveHost('kite.example'))
  const services: Partial<ProviderServices> = {
    selectedAddress: () => OWN,
    selectedChainId: () => chains[chain].chainId,
    controller: () => chains[chain] as never,
    exportPublicKey: () => 'cc',
    store,
    askToConnect,
    put,
  }
  const answer = providerOf({ hostname: 'kite.example' } as Page, services as ProviderServices)
  return answer({ id: 9, method, params }, async () => 'asked the node').catch(({ message }: Error) => message)
}

const account = { publicKey: '0xcc', address: `0x${OWN}` }
test.each<{ chain: Chain; method: string; params?: object; answer: unknown; isKnown?: false }>([
  { chain: 'Aptos', method: 'account', answer: {}, isKnown: false },
  {
    chain: 'Aptos',
    method: 'connect',
    answer: { ...account, method: 'connected', status: 200, tabId: 9, id: '1' },
    isKnown: false,
  },
  { chain: 'Aptos', method: 'account', answer: account },
  { chain: 'Aptos', method: 'network', answer: 'Testnet' },
  { chain: 'Aptos', method: 'generateTransaction', params: { payload: call }, answer: 'hash' },
  { chain: 'Aptos', method: 'generateTransaction', params: {}, answer: {} },
  { chain: 'Aptos', method: 'signTransaction', answer: 'There is no transaction yet.' },
  { chain: 'Aptos', method: 'submitTransaction', answer: {} },
  {
    chain: 'Aptos',
    method: 'signMessage',
    params: { message: 'abc', nonce: 1 },
    answer: { signature: '0xhash', message: 'abc', nonce: 1, prefix: 'APTOS' },
  },
  { chain: 'Aptos', method: 'getAccount', answer: { sequence_number: '7' } },
  { chain: 'Aptos', method: 'eth_chainId', answer: 'asked the node' },
  { chain: 'Sui', method: 'hasPermissions', answer: false, isKnown: false },
  { chain: 'Sui', method: 'requestPermissions', answer: true, isKnown: false },
  { chain: 'Sui', method: 'getAccounts', answer: [], isKnown: false },
  { chain: 'Sui', method: 'getAccounts', answer: [OWN] },
  { chain: 'Sui', method: 'signAndExecuteTransaction', params: { transaction: paid }, answer: { status: 'done' } },
])('$chain: $method answers $answer', async ({ chain, method, params, answer, isKnown = true }) => {
  expect(await ask(chain, method, params, isKnown)).toEqual(answer)
})

test.each<{ chain: Chain; method: string; params: object; asked: object }>([
  {
    chain: 'Aptos',
    method: 'generateTransaction',
    params: { payload: call },
    asked: { from: OWN, to: '0xbb', value: '1.5', symbol: 'AptosCoin', gasLimit: '25000', gasPrice: '150', call },
  },
  {
    chain: 'Sui',
    method: 'signAndExecuteTransaction',
    params: { transaction: paid },
    asked: { from: OWN, to: '0xbb', value: '1.5', symbol: 'SUI', gasLimit: '1000', gasPrice: '3', call: paid },
  },
])('$chain: the user is asked about a payment, and refusing it is no error', async ({ chain, method, params, asked }) => {
  await ask(chain, method, params, true)
  expect(put).toHaveBeenCalledWith({ method: 'eth_sendTransaction', params: [asked] })
  put.mockRejectedValueOnce(new Error('No'))
  expect(await ask(chain, method, params, true)).toEqual({})
})
