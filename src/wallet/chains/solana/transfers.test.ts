import { bytesToHex } from '@noble/hashes/utils.js'
import { base58 } from '@scure/base'
import { afterAll, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { EChainType } from '@/config/chainTypes'
import type { ChainControllerState, TransactionMeta } from '@/data/engine/chainRecords'
import { uint } from '@/wallet/chains/bytes'
import type { ChainServices } from '@/wallet/chains/ChainController'
import { seedOf } from '@/wallet/phrase'
import { startNodes } from '../../../../sandbox/chains/startNodes'
import type { SolanaCall } from './calls'
import { solanaFamily } from './solanaFamily'

const SOLANA = 2020000000
const SOL = 1_000_000_000n
const nodes = await startNodes()
afterAll(nodes.stop)
beforeEach(() => nodes.steering.reset())

const { keyOf, walletOf } = solanaFamily
const walletOfPhrase = async (end: string) => walletOf(keyOf(await seedOf(`${'test '.repeat(11)}${end}`)))
const me = await walletOfPhrase('junk')
const friend = await walletOfPhrase('ball')
const from = me.getAddress()
const to = friend.getAddress()

const ask = async (method: string, ...params: unknown[]) =>
  (await nodes.chains.ask(String(SOLANA), { method, params })).result as any
const balanceOf = async (address: string) => BigInt((await ask('getBalance', address)).value)
const loseAnswers = (method: string) => nodes.steering.rules.push({ path: `node/${SOLANA}/${method}`, times: 1, drop: true })

/** Starts a controller, from the saved state of an earlier run if given. */
function start(saved?: ChainControllerState) {
  const published: ChainControllerState[] = []
  const services = {
    selectedAddress: () => from,
    selectedChainType: () => EChainType.SOLANA,
    saved: () => saved && structuredClone(saved),
    publish(chainId, state) {
      expect(chainId).toBe(SOLANA)
      published.push(state)
    },
    rpcOf: (chain_id) => ({
      chain_id,
      chain_type: EChainType.SOLANA,
      rpc_url: nodes.urlOf(chain_id),
      ticker: 'SOL',
      name: 'Solana',
    }),
    saveNow: () => {},
    showsBalances: () => true,
    balancesSettled: vi.fn(),
    reportError: vi.fn(),
    showTransactionError: vi.fn(),
  } satisfies Partial<ChainServices> as Partial<ChainServices> as ChainServices
  const controller = solanaFamily.startController(SOLANA, services)
  onTestFinished(() => controller.stop())
  controller.bindSigner(me)

  async function add(value: string, call?: SolanaCall) {
    const asked = { from, to, value, symbol: 'SOL', gasPrice: 5000, call }
    const { result, transactionMeta } = await controller.addTransaction(asked)
    const events: string[] = []
    for (const event of ['finished', 'confirmed'] as const)
      controller.hub.on(`${transactionMeta.id}:${event}`, ({ status }) => events.push(`${event}: ${status}`))
    const outcome = vi.waitFor(
      () => {
        const transaction = find(transactionMeta.id)
        if (!['confirmed', 'failed'].includes(transaction.status)) throw new Error(`still ${transaction.status}`)
        return transaction
      },
      { timeout: 60_000, interval: 50 },
    )
    return { result, events, outcome, transaction: transactionMeta }
  }
  async function send(...asked: Parameters<typeof add>) {
    const sent = await add(...asked)
    await controller.approveTransaction(sent.transaction)
    return sent
  }
  const find = (id: string) => controller.state.transactions.find((each) => each.id === id) as TransactionMeta
  return { controller, services, published, add, send, find }
}

test('a transfer pays the exact amount, and its record shows the fee', async () => {
  nodes.chains.give(from)
  const { send, controller } = start()
  const { result, outcome, events } = await send('0.067000001')
  expect(await outcome).toMatchObject({
    status: 'confirmed',
    transactionHash: await result,
    nonce: expect.stringMatching(/^\d+$/),
    transaction: { gasUsed: '5000' },
  })
  expect(events).toEqual(['finished: submitted', 'confirmed: confirmed'])
  expect(await balanceOf(to)).toBe(67_000_001n)
  await controller.updateBalances()
  expect(controller.state).toMatchObject({ balanceAddress: from, exactBalance: '9932994999', balance: '9.932994999' })
})

/** A public key as dapps serialize it: a number in words of 26 bits, the lowest word first. */
function storedKey(address: string) {
  const bits = BigInt(`0x${bytesToHex(base58.decode(address))}`)
    .toString(2)
    .padStart(260, '0')
  const words = bits.match(/.{26}/g)!.map((word) => parseInt(word, 2))
  return { words: words.reverse(), length: 10, red: null, negative: 0 }
}
const bytesOf = (lamports: bigint, instruction = 2) => Object.fromEntries([instruction, 0, 0, 0, ...uint(lamports, 8)].entries())
const callOf = (...transfers: { to: string; data: Record<number, number>; from?: string }[]): SolanaCall => ({
  instructions: transfers.map(({ data, to, from: payer = from }) => [{ data, keys: [storedKey(payer), storedKey(to)] }]),
})

test('a dapp call with several transfers pays them all, and is shown as their sum', async () => {
  nodes.chains.give(from)
  const call = callOf({ to, data: bytesOf(SOL) }, { to, data: bytesOf(67_000_001n) })
  const { transaction, outcome } = await start().send('0', call)
  const context = { selectedAddress: from, ticker: 'SOL', tokens: [] }
  expect(solanaFamily.decodeTransactionData(transaction, context)).toMatchObject({ to, amount: '1.067000001 SOL' })
  expect(await outcome).toMatchObject({ status: 'confirmed' })
  expect(await balanceOf(to)).toBe(1_067_000_001n)
})

test.each([
  { what: 'another instruction', call: () => callOf({ to, data: bytesOf(SOL, 8) }) },
  { what: 'coins of another account', call: () => callOf({ to, data: bytesOf(SOL), from: to }) },
])('a dapp call with $what is rejected and not listed', async ({ call }) => {
  const { add, controller } = start()
  await expect(add('1', call())).rejects.toThrow('no transfer of the account')
  expect(controller.state.transactions).toEqual([])
})

test('two identical transfers are both paid, and each only once when approved twice', async () => {
  nodes.chains.give(from)
  const { add, controller } = start()
  const transfers = [await add('1'), await add('1')]
  await Promise.all([...transfers, ...transfers].map(({ transaction }) => controller.approveTransaction(transaction)))
  await Promise.all(transfers.map(({ outcome }) => outcome))
  expect(await balanceOf(to)).toBe(2n * SOL)
})

test('transfers approved before the wallet is locked are paid, and later ones are not', async () => {
  nodes.chains.give(from)
  const { add, controller } = start()
  const [first, second, late] = [await add('1'), await add('2'), await add('4')]
  const approved = [first, second].map(({ transaction }) => controller.approveTransaction(transaction))
  controller.bindSigner(undefined)
  await controller.approveTransaction(late.transaction)
  await expect(late.result).rejects.toThrow()
  await Promise.all(approved)
  await Promise.all([first.outcome, second.outcome])
  expect(await balanceOf(to)).toBe(3n * SOL)
})

test("a transfer that the node refuses fails with the node's message, and nothing is paid", async () => {
  nodes.chains.give(from)
  const { send, services } = start()
  const { result, events, outcome } = await send('11')
  await expect(result).rejects.toThrow('simulation failed')
  expect(await outcome).toMatchObject({ status: 'failed', error: { message: expect.stringContaining('simulation failed') } })
  expect(events).toEqual(['confirmed: failed'])
  expect(services.reportError).toHaveBeenCalledWith(
    expect.objectContaining({ message: expect.stringContaining('Transaction failed: ') }),
  )
  expect(await balanceOf(to)).toBe(0n)
})

test('a transfer that fails in its block is never reported as confirmed', async () => {
  nodes.chains.give(from)
  const { send } = start()
  await ask('sandbox_hold') // The balance covers either of the two transfers, but not both.
  const first = await send('6')
  const second = await send('7')
  expect(await second.result).toBeTruthy()
  await ask('sandbox_release')
  expect(await first.outcome).toMatchObject({ status: 'confirmed' })
  expect(await second.outcome).toMatchObject({
    status: 'failed',
    error: { message: expect.stringContaining('InstructionError') },
  })
  expect(second.events).toEqual(['finished: submitted', 'confirmed: failed'])
  expect(await balanceOf(to)).toBe(6n * SOL)
})

test.each(['sendTransaction', 'getTransaction', 'getSignatureStatuses'])(
  'a payment is confirmed even if an answer to %s is lost',
  async (method) => {
    nodes.chains.give(from)
    loseAnswers(method)
    const { send } = start()
    const { result, outcome } = await send('1')
    expect(await result).toBeTruthy()
    expect(await outcome).toMatchObject({ status: 'confirmed', transaction: { gasUsed: '5000' } })
    expect(await balanceOf(to)).toBe(SOL)
  },
)

const notFound = { code: -32002, message: 'Transaction simulation failed', data: { err: 'BlockhashNotFound' } }
test.each([
  { what: 'a limit', answer: { body: { error: { code: -32005, message: 'limit exceeded' } } } },
  { what: 'too many requests', answer: { status: 429 } },
  { what: 'a blockhash that it does not know yet', answer: { body: { error: notFound } } },
])('a transfer stays open when the node reports $what, because it may have accepted it', async ({ answer }) => {
  nodes.chains.give(from)
  const meet = nodes.steering.meet.bind(nodes.steering)
  const watch = vi.spyOn(nodes.steering, 'meet').mockImplementation((request) => {
    const { path, params } = request
    if (!path.endsWith('/sendTransaction')) return meet(request)
    void ask('sendTransaction', ...(params as unknown[]))
    return answer
  })
  onTestFinished(() => watch.mockRestore())
  const { result, outcome } = await start().send('1')
  expect(await result).toBeTruthy()
  expect(await outcome).toMatchObject({ status: 'confirmed' })
})

test('a transfer that a node has lost is sent again, and paid once', async () => {
  nodes.chains.give(from)
  const path = `node/${SOLANA}/sendTransaction`
  nodes.steering.requests = []
  nodes.steering.rules.push({ path, times: 1, body: { error: notFound } }, { path, times: 1, body: { result: 'forgotten' } })
  expect(await (await start().send('1')).outcome).toMatchObject({ status: 'confirmed' })
  const sent = nodes.steering.requests.filter((request) => request.path === path).map(({ params }) => (params as [string])[0])
  expect(sent.length).toBeGreaterThan(2)
  expect(new Set(sent).size).toBe(1)
  expect(await balanceOf(to)).toBe(SOL)
})

test('a transfer that gets into no block fails only once it has expired', async () => {
  nodes.chains.give(from)
  const { send, find } = start()
  nodes.steering.rules.push({ path: `node/${SOLANA}/sendTransaction`, body: { result: 'taken, and then forgotten' } })
  const { transaction, outcome } = await send('1')
  await ask('sandbox_skipSlots', 100)
  nodes.steering.requests = []
  const lookUps = () => nodes.steering.requests.filter(({ path }) => path.endsWith('/getSignatureStatuses'))
  await vi.waitFor(() => expect(lookUps()).toHaveLength(2)) // By then, the wallet has handled the first answer.
  expect(find(transaction.id).status).toBe('submitted')
  await ask('sandbox_skipSlots', 100)
  expect(await outcome).toMatchObject({ status: 'failed', error: { message: expect.stringContaining('expired') } })
})

test('if the app is killed while it sends a transfer, the next start finds the outcome', async () => {
  nodes.chains.give(from)
  const { send, published, controller } = start()
  const seen: typeof published = []
  const meet = nodes.steering.meet.bind(nodes.steering)
  const watch = vi.spyOn(nodes.steering, 'meet').mockImplementation((request) => {
    if (request.path.endsWith('/sendTransaction')) seen.push(...published.slice(-1))
    return meet(request)
  })
  onTestFinished(() => watch.mockRestore())
  const { transaction } = await send('1')
  controller.stop()
  const [savedBeforeSending] = seen
  expect(savedBeforeSending?.transactions).toMatchObject([{ status: 'submitted', transactionHash: expect.any(String) }])

  const { find } = start(savedBeforeSending)
  const paid = { status: 'confirmed', transaction: { from, to, value: '1' } }
  await vi.waitFor(() => expect(find(transaction.id)).toMatchObject(paid))
  expect(await balanceOf(to)).toBe(SOL)
})

test('sends nothing for an account that is not the sender, and nothing that the user has refused', async () => {
  nodes.chains.give(from)
  const { controller, add } = start()
  controller.bindSigner(friend)
  const foreign = await add('1')
  await controller.approveTransaction(foreign.transaction)
  expect(await foreign.outcome).toMatchObject({ status: 'failed' })

  controller.bindSigner(me)
  const refused = await add('1')
  controller.failTransaction(refused.transaction, 'User rejected the transaction')
  await controller.approveTransaction(refused.transaction)
  await expect(refused.result).rejects.toThrow('User rejected the transaction')
  expect(nodes.steering.requests.filter(({ path }) => path.endsWith('/sendTransaction'))).toEqual([])
})

test.each([
  { value: '0.0000000001', recipient: to, says: 'decimal places' },
  { value: '-1', recipient: to, says: 'below zero' },
  { value: '1', recipient: '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266', says: 'no address' },
])('lists no transfer of $value to $recipient', async ({ value, recipient, says }) => {
  const { controller } = start()
  await expect(controller.addTransaction({ from, to: recipient, value })).rejects.toThrow(says)
  expect(controller.state.transactions).toEqual([])
})

test('a balance that cannot be read keeps its last value, and the update still ends', async () => {
  nodes.chains.give(from)
  const { controller, services } = start()
  await controller.updateBalances()
  vi.mocked(services.balancesSettled).mockClear()
  nodes.steering.rules.push({ path: '*', drop: true })
  await controller.updateBalances()
  expect(controller.state).toMatchObject({ balance: '10', balanceAddress: from })
  expect(services.balancesSettled).toHaveBeenCalled()
  expect(await controller.checkRpcHealth(nodes.urlOf(SOLANA))).toBe(true)
  nodes.steering.rules = []
  expect(await controller.checkRpcHealth(nodes.urlOf(SOLANA))).toBe(false)
})
