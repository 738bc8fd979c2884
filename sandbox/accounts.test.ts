import { omit } from 'es-toolkit'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { settings } from '@/config/settings'
import { validToken } from '@/data/auth/selectors'
import { selectedAccountIdSelector } from '@/data/engine/selectors'
import { addTagsAlert } from '@/data/topics/requests'
import { syncQuest, updateUserInfo } from '@/data/user/requests'
import { userInfoSelector } from '@/data/user/selectors'
import { ownedBy } from '@/store/request'
import { outcomeOf } from '@/store/runner'
import { startPhone } from './phone.ts'

let phone: Awaited<ReturnType<typeof startPhone>>
const accounts: { id: string; token: string }[] = []
async function waitForAccount() {
  await vi.waitFor(() => expect(userInfoSelector(phone.getState()).userInfo?.nickname).toBeDefined(), 10_000)
  accounts.push({ id: selectedAccountIdSelector(phone.getState()), token: validToken(phone.getState()) })
}
const tokensOn = (path: string) =>
  phone.asked(path).map(({ headers }) => (headers as Record<string, string>)['x-vtr-access-token'])
const namesInWorld = () => phone.steering.world.users.map(({ nickname }) => nickname)

beforeAll(async () => {
  vi.useRealTimers()
  phone = await startPhone()
  await phone.keyring.createNewVaultAndKeychain(settings.APP_DEFAULT_PASSCODE)
  await waitForAccount()
  await phone.keyring.addNewAccount()
  await waitForAccount()
})
afterAll(() => {
  phone.stop()
  expect(phone.bugs).toEqual([])
})

test('a request belongs to its account even if another is selected when it is sent, and a removed account leaves no data', async () => {
  const [first, second] = accounts as [(typeof accounts)[0], (typeof accounts)[0]]
  const rename = (nickname: string) =>
    outcomeOf(phone.dispatch(ownedBy(first.id, updateUserInfo({ wallet_address: '', nickname }))))

  await phone.keyring.changeActiveAccount(first.id)
  phone.steering.requests = []
  const waiting = phone.dispatch(syncQuest()) // Debounced: it is sent a second later.
  await phone.keyring.changeActiveAccount(second.id)
  expect(await rename('Ann')).toMatchObject({ as: 'done' })
  expect(await outcomeOf(waiting)).toMatchObject({ as: 'done' })
  expect(tokensOn('user/update_user_info')).toEqual([first.token])
  expect(tokensOn('user/sync_quest')).toContain(first.token)
  expect(namesInWorld()).toEqual(['Ann', 'user1002'])
  expect(userInfoSelector(phone.getState()).userInfo?.nickname).toBe('user1002')

  await outcomeOf(phone.dispatch(ownedBy(first.id, addTagsAlert({ tags: ['Tulips'] }))))
  const late = rename('Late')
  await phone.keyring.removeAccount(first.id)
  expect(await late).toMatchObject({ as: 'failed' })
  expect(await rename('Later')).toMatchObject({ as: 'failed' })
  expect(namesInWorld()[0]).toBe('Late') // The request had already been sent when the account was removed.
  await vi.waitFor(() => expect(phone.steering.world.users.map(({ pushToken }) => pushToken)).toEqual([undefined, 'push-1']))
  expect(phone.getState().wallet.persistedData[first.id]).toMatchObject({ removedAt: expect.any(Number) })
  const text = JSON.stringify(omit(phone.getState(), ['wallet', 'engine']))
  for (const trace of [first.token, first.id, 'Ann', 'Late', 'user1001', 'Tulips']) expect(text).not.toContain(trace)
  expect(text).toContain('user1002')
})
