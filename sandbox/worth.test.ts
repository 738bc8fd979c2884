/*
 * Gives three accounts a different native balance on each of two chains, then switches between
 * them while balance calls are slow. A store subscriber compares each total with the one expected
 * for the account and chain selected at that moment. It only collects mismatches, which are
 * checked after the last switch.
 */
import { sumBy } from 'es-toolkit'
import { parseEther, toHex } from 'viem'
import { expect, test, vi } from 'vitest'
import { keepLoaded } from '@/app/firstLoads'
import { settings } from '@/config/settings'
import { selectedAddressSelector, selectedChainIdSelector } from '@/data/engine/selectors'
import { chainNativeTokenPriceSelector } from '@/data/general/selectors'
import { jsonRpcRequest } from '@/lib/jsonRpc'
import { totalWorthSelector } from '@/screens/wallet/holdings'
import { gift, tokenDecimals } from './chains/addresses.ts'
import { startPhone } from './phone.ts'

const chains = [1, 56]
const GIVEN = Number(gift.tokens)

test('quick changes of account and chain never show a wrong total, even if a node is slow', async ({ onTestFinished }) => {
  const phone = await startPhone()
  onTestFinished(phone.stop)
  onTestFinished(keepLoaded(phone, phone))
  const { keyring, steering } = phone
  const refresh = async () => keyring.getSelectedChainController()?.updateBalances(true)
  const waitForSum = () =>
    vi.waitFor(() => expect(totalWorthSelector(phone.getState()).sum).toBeGreaterThan(0), { timeout: 20_000 })

  await keyring.createNewVaultAndKeychain(settings.APP_DEFAULT_PASSCODE)
  for (let more = 0; more < 2; more++) await keyring.addNewAccount()
  const coins = new Map<string, number>()
  for (const id of keyring.accounts.ids) {
    await keyring.changeActiveAccount(id)
    const address = selectedAddressSelector(phone.getState())
    await refresh()
    await waitForSum() // Now the account has the coins and tokens that every new address gets.
    for (const chain of chains) {
      // The map grows with each pair, so the first account gets 1 and 2 coins, the next 3 and 4,
      // the last 5 and 6. No two pairs share an amount, so a balance from another pair stands out.
      const amount = 1 + coins.size
      coins.set(`${address} ${chain}`, amount)
      const { rpc_url } = phone.backEnd.rpcOf(chain)!
      await jsonRpcRequest(rpc_url, 'anvil_setBalance', [address, toHex(parseEther(String(amount)))])
    }
    await refresh()
  }

  const seen = new Set<string>()
  const wrong: object[] = []
  const unsubscribe = phone.subscribe(() => {
    const state = phone.getState()
    const { sum } = totalWorthSelector(state)
    // A total may be absent while it loads, but it may not be wrong.
    if (sum === undefined) return
    const chain = selectedChainIdSelector(state)!
    const key = `${selectedAddressSelector(state)} ${chain}`
    const giftTokens = state.general.tokens[chain]!.filter(({ symbol }) => symbol in tokenDecimals)
    const right = coins.get(key)! * chainNativeTokenPriceSelector(state) + sumBy(giftTokens, ({ price = 0 }) => GIVEN * price)
    seen.add(key)
    if (Math.abs(sum - right) > 0.01) wrong.push({ key, sum, right })
  })
  onTestFinished(unsubscribe)
  for (const chain of chains) steering.rules.push({ path: `node/${chain}/eth_getBalance`, delay: 150 })
  // As 3 and 2 share no factor, twelve turns end on each of the six pairs twice.
  for (let turn = 0; turn < 12; turn++) {
    await keyring.changeActiveAccount(keyring.accounts.ids[turn % 3]!)
    // Not awaited, so that the next switch comes while this request is still under way.
    void refresh()
    await keyring.switchChain(chains[turn % 2]!)
    void refresh()
    if (turn % 4 === 3) await waitForSum()
  }
  steering.rules = []
  await waitForSum()
  expect(wrong).toEqual([])
  // Without this, the test would also pass if the subscriber had seen no totals.
  expect(seen.size).toBeGreaterThan(2)
})
