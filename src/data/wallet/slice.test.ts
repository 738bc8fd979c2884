import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { updatePushToken } from '@/data/auth/requests'
import { accountInitiated, migrateAccountData, removeAccountData, updateAccountData, walletReducer } from './slice'

type Step = Parameters<typeof walletReducer>[1] | { at: number }
const account = (address: string) => updateAccountData({ accountId: 'a', address })

afterEach(() => void vi.useRealTimers())
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }))

test.each<{ rule: string; steps: Step[]; history: object }>([
  { rule: 'the first account gets its creation time', steps: [account('0x1')], history: { createdAt: 10 } },
  {
    rule: 'later changes keep the creation time',
    steps: [account('0x1'), accountInitiated(), { at: 20 }, account('0x2')],
    history: { createdAt: 10 },
  },
  {
    rule: 'an account that is older than the history has no creation time',
    steps: [accountInitiated(), account('0x1')],
    history: { createdAt: 0 },
  },
  {
    rule: 'a removed account stays in the history',
    steps: [account('0x1'), { at: 20 }, removeAccountData({ accountId: 'a' })],
    history: { createdAt: 10, removedAt: 20 },
  },
  {
    rule: 'an account that is imported again is no longer marked as removed',
    steps: [account('0x1'), { at: 20 }, removeAccountData({ accountId: 'a' }), { at: 30 }, account('0x1')],
    history: { createdAt: 10 },
  },
])('$rule', ({ steps, history }) => {
  vi.setSystemTime(10)
  let state = walletReducer(undefined, migrateAccountData())
  for (const step of steps) {
    if ('at' in step) vi.setSystemTime(step.at as number)
    else state = walletReducer(state, step)
  }
  const { createdAt, removedAt } = state.persistedData.a!
  expect({ createdAt, removedAt }).toEqual(history)
})

test('an update keeps the fields that it does not contain', () => {
  const made = { accountId: 'a', chainId: 56, address: '0x1', isImported: true }
  const state = walletReducer(
    walletReducer(undefined, updateAccountData(made)),
    updateAccountData({ accountId: 'a', isBackUp: true }),
  )
  expect(state.accountData.a).toEqual({ chainId: 56, chainType: 1, address: '0x1', isImported: true, isBackUp: true })
})

test('the push token counts as registered only for the chain that it was registered on', () => {
  const register = updatePushToken.success({}, { accountId: 'a', chainId: 1, isRefresh: true })
  const registered = walletReducer(walletReducer(undefined, account('0x1')), register)
  expect(registered.accountData.a).toMatchObject({ isPushTokenUpdated: true })
  const elsewhere = walletReducer(registered, updateAccountData({ accountId: 'a', chainId: 56 }))
  expect(walletReducer(elsewhere, register).accountData.a).not.toHaveProperty('isPushTokenUpdated')
  expect(walletReducer(undefined, register).accountData).toEqual({})
})
