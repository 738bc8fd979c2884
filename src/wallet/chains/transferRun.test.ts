import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import type { EChainType } from '@/config/chainTypes'
import { settings } from '@/config/settings'
import { readSlice } from '@/data/saved/readSlice'
import { chainTypeOf } from '@/wallet/defaultChains'
import { seedOf } from '@/wallet/phrase'
import { aptosFamily } from './aptos/aptosFamily'
import type { ChainServices } from './ChainController'
import { nearFamily } from './near/nearFamily'
import { solanaFamily } from './solana/solanaFamily'
import { suiFamily } from './sui/suiFamily'

const [junk, ball] = [await seedOf(`${'test '.repeat(11)}junk`), await seedOf(`${'test '.repeat(11)}ball`)]

/** How the fake node treats a transfer, and how many transfers it has accepted. */
const node = {
  does: 'answer' as 'answer' | 'refuse' | 'accept and report an error' | 'accept without an answer' | 'be offline',
  accepted: 0,
  asked: 0,
}
beforeEach(() => void Object.assign(node, { does: 'answer', accepted: 0, asked: 0 }))

/** Whether the chain has the transfer that was sent last. */
const hasLast = () => node.accepted > 0 && node.does !== 'refuse'

type Answers = Record<string, () => unknown>
const blockhash = () => `${'1'.repeat(31)}${'23456789ABCDEFGH'[node.asked++ % 16]}`
const executed = {
  certificate: { transactionDigest: 'digest', data: { gasData: { payment: { version: 7 } } } },
  effects: { status: { status: 'success' }, gasUsed: { computationCost: 3, storageCost: 4 } },
}

const families = [
  {
    name: 'Solana',
    chainId: 2020000000,
    family: solanaFamily,
    send: 'sendTransaction',
    refusal: { code: -32002, message: 'too poor', data: { err: 'AccountNotFound' } },
    balance: '2.5',
    confirmed: { nonce: '7', transaction: { gasUsed: '6000' } },
    answers: {
      getBalance: () => ({ value: 2_500_000_000 }),
      getLatestBlockhash: () => ({ value: { blockhash: blockhash(), lastValidBlockHeight: 100 } }),
      sendTransaction: () => 'signature',
      getBlockHeight: () => 50,
      getSignatureStatuses: () => ({ value: [hasLast() ? { slot: 7, err: null, confirmationStatus: 'finalized' } : null] }),
      getTransaction: () => ({ meta: { fee: 6000 } }),
    } satisfies Answers,
  },
  {
    name: 'Aptos',
    chainId: 2120000000,
    family: aptosFamily,
    send: 'transactions',
    refusal: { message: 'too poor', error_code: 'vm_error' },
    balance: '2.5',
    confirmed: { nonce: '7', transaction: { gasUsed: '9' } },
    answers: {
      '': () => ({ chain_id: 1, ledger_timestamp: String(Date.now() * 1000) }),
      resource: () => ({ data: { coin: { value: '250000000' } } }),
      accounts: () => ({ sequence_number: String(7 + node.accepted) }),
      transactions: () => ({ hash: '0x1' }),
      by_hash: () => hasLast() && { type: 'user_transaction', success: true, sequence_number: '7', gas_used: '9' },
    } satisfies Answers,
  },
  {
    name: 'NEAR',
    chainId: 2080000000,
    family: nearFamily,
    send: 'broadcast_tx_commit',
    refusal: { code: -32000, message: 'too poor', data: { TxExecutionError: { InvalidTxError: 'NotEnoughBalance' } } },
    balance: '2.45',
    confirmed: { nonce: '7', transaction: { gasUsed: '9' } },
    answers: {
      // The node answers questions about an account and about its access key with this method.
      query: () => ({ amount: `25${'0'.repeat(23)}`, locked: '0', storage_usage: 0, nonce: 6 }),
      EXPERIMENTAL_protocol_config: () => ({ runtime_config: { storage_amount_per_byte: '1' } }),
      block: () => ({ header: { hash: blockhash(), height: 100 } }),
      broadcast_tx_commit: () => ({}),
      tx: () => ({
        status: hasLast() ? { SuccessValue: '' } : 'Started',
        transaction: { nonce: 7 },
        transaction_outcome: { outcome: { gas_burnt: 9 } },
      }),
      activity: () => [],
    } satisfies Answers,
  },
  {
    name: 'Sui',
    chainId: 2090000001,
    family: suiFamily,
    send: 'sui_executeTransactionSerializedSig',
    refusal: { code: -32000, message: 'too poor' },
    balance: '2.5',
    confirmed: { nonce: '7', transactionHash: 'digest', transaction: { gasUsed: '7', uses: ['coin 1', 'coin 2'] } },
    answers: {
      sui_getBalance: () => ({ totalBalance: '2500000000' }),
      sui_getCoins: () => ({ data: [1, 2, 3].map((id) => ({ coinObjectId: `coin ${id}`, balance: '900000000' })) }),
      sui_paySui: () => ({ txBytes: 'AAEC' }),
      sui_executeTransactionSerializedSig: () => executed,
      sui_getTransaction: () => executed,
    } satisfies Answers,
    hasNoHash: true,
  },
]

/** The part of the URL that names the request, where the body does not. */
const questionIn = (path: string) =>
  ['activity', 'by_hash', 'resource', 'transactions', 'accounts'].find((part) => path.includes(part)) ?? ''

function startNode({ answers, send, refusal }: (typeof families)[number]) {
  const respond = async (url: string, { body }: { body?: BodyInit } = {}) => {
    const isRpc = typeof body === 'string'
    const method = isRpc ? JSON.parse(body).method : questionIn(url)
    if (node.does === 'be offline') throw new Error('offline')
    if (method === send && node.does !== 'refuse') node.accepted++
    if (method === send && (node.does === 'refuse' || node.does === 'accept and report an error'))
      return Response.json(isRpc ? { error: refusal } : refusal, { status: isRpc ? 200 : 400 })
    if (method === send && node.does === 'accept without an answer') throw new Error('lost')
    const result = (answers as Partial<Answers> as Answers)[method]!()
    return isRpc ? Response.json({ result }) : Response.json(result, { status: result ? 200 : 404 })
  }
  vi.stubGlobal('fetch', vi.fn(respond))
  onTestFinished(() => void vi.unstubAllGlobals())
}

function start(row: (typeof families)[number]) {
  startNode(row)
  const { chainId, family } = row
  const { keyOf, walletOf } = family
  const [me, friend] = [walletOf(keyOf(junk)), walletOf(keyOf(ball))]
  const [from, to] = [me.getAddress(), friend.getAddress()]
  const services: Partial<ChainServices> = {
    selectedAddress: () => from,
    selectedChainType: () => chainTypeOf(chainId) as EChainType,
    saved: () => undefined,
    publish() {},
    saveNow() {},
    rpcOf: () => ({ chain_id: chainId, rpc_url: 'http://node.example/v1', ticker: 'COIN', name: row.name }) as never,
    showsBalances: () => true,
    balancesSettled() {},
    reportError() {},
    showTransactionError() {},
  }
  const controller = family.startController(chainId, services as ChainServices)
  onTestFinished(() => controller.stop())
  controller.bindSigner(me)
  const find = (id: string) => controller.state.transactions.find((each) => each.id === id)!
  const add = (more = {}) => controller.addTransaction({ from, to, value: '1.5', symbol: 'COIN', ...more })
  const send = async (more = {}) => {
    const { transactionMeta, result } = await add(more)
    await controller.approveTransaction(transactionMeta)
    return { id: transactionMeta.id, result }
  }
  const statusOf = (id: string, status: string) => vi.waitFor(() => expect(find(id).status).toBe(status))
  return { controller, find, add, send, statusOf }
}

test.each(families)('$name: reads the balance, pays, and handles a refusal and lost answers', async (row) => {
  const { controller, find, send, statusOf } = start(row)
  await controller.updateBalances()
  expect(controller.state.balance).toBe(row.balance)

  const paid = await send()
  expect(await paid.result).toBe(find(paid.id).transactionHash)
  await statusOf(paid.id, 'confirmed')
  expect(find(paid.id)).toMatchObject(row.confirmed)

  node.does = 'refuse'
  const refused = await send()
  await expect(refused.result).rejects.toThrow('too poor')

  node.does = 'accept and report an error'
  const denied = await send()
  await statusOf(denied.id, row.hasNoHash ? 'failed' : 'confirmed')

  node.does = 'accept without an answer'
  const lost = await send()
  await statusOf(lost.id, row.hasNoHash ? 'failed' : 'confirmed')

  node.does = 'be offline'
  await controller.updateBalances()
  expect(controller.state.balance).toBe(row.balance)
  expect(await controller.checkRpcHealth('http://node.example')).toBe(true)

  // The next start accepts the saved state unchanged.
  const saved = JSON.parse(JSON.stringify({ [row.chainId]: controller.state }))
  expect(readSlice.engine({ backgroundState: { ChainController: saved } })).toMatchObject({
    backgroundState: { ChainController: saved },
  })
})

test('NEAR lists a received transfer once, even if the indexer fails or returns invalid rows', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const row = families[2]!
  const { controller } = start(row)
  const to = nearFamily.walletOf(nearFamily.keyOf(junk)).getAddress()
  const gift = {
    hash: 'gift',
    signer_id: 'friend.near',
    receiver_id: to,
    action_kind: 'TRANSFER',
    block_timestamp: '1700000000000000000',
    args: { deposit: `25${'0'.repeat(23)}` },
  }
  const others = [
    { ...gift, hash: 'a', receiver_id: 'friend.near' },
    { ...gift, hash: 'b', action_kind: 'FUNCTION_CALL' },
  ]
  for (const activity of [{ error: 'busy' }, [null, ...others, { ...gift, hash: 'c', args: {} }, gift], [gift]]) {
    startNode({ ...row, answers: { ...row.answers, activity: () => activity } } as never)
    await vi.advanceTimersByTimeAsync(10_000)
  }
  expect(vi.mocked(fetch).mock.calls.map(([url]) => url)).toContain(`${settings.NEAR_ACTIVITY_URL}/account/${to}/activity`)
  const { transactions, provider } = controller.state
  expect(transactions).toMatchObject([{ status: 'confirmed', time: 1_700_000_000_000, transactionHash: 'gift' }])
  const seen = { selectedAddress: to, ticker: provider.ticker!, tokens: [] }
  expect(nearFamily.decodeTransactionData(transactions[0]!, seen)).toMatchObject({
    from: 'friend.near',
    actionKey: 'Received COIN',
    amount: '2.5 COIN',
    gasFee: '--',
  })
})

test.each(families.slice(1, 3))(
  '$name: a second transfer gets the next nonce, even if the node does not count the first one',
  async (row) => {
    const { find, send } = start(row)
    const lagging = {
      ...row,
      answers: {
        ...row.answers,
        accounts: () => ({ sequence_number: '7' }),
        by_hash: () => ({ type: 'pending_transaction' }),
        tx: () => ({ status: 'Started' }),
      },
    }
    startNode(lagging as never)
    const [first, second] = [await send(), await send()]
    expect([first, second].map(({ id }) => find(id).transaction.uses)).toEqual([['7'], ['8']])
  },
)

test.each(families)('$name: a repeated dapp request is listed once, and a transaction already sent for it stays', async (row) => {
  const { controller, add, send } = start(row)
  await send({ requestId: 7 })
  await add({ requestId: 7 })
  await add({ requestId: 7 })
  expect(controller.state.transactions.map(({ transactionHash }) => !!transactionHash)).toEqual([true, false])
})
