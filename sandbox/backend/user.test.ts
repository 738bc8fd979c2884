import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { settings } from '@/config/settings'
import { authSelector } from '@/data/auth/selectors'
import { EKeyringType } from '@/data/engine/records'
import { ERewardError } from '@/data/user/records'
import type { Trigger } from '@/store/request'
import { outcomeOf } from '@/store/runner'
import * as user from '@/data/user/requests'
import * as selectors from '@/data/user/selectors'
import { startPhone } from '../phone.ts'

let phone: Awaited<ReturnType<typeof startPhone>>
const done = { as: 'done' }
const ask = (trigger: Trigger) => outcomeOf(phone.dispatch(trigger))
const waitForSignIn = () => vi.waitFor(() => expect(authSelector(phone.getState()).accessToken).toBeTruthy())

beforeAll(async () => {
  vi.useRealTimers()
  phone = await startPhone()
  await phone.keyring.createNewVaultAndKeychain(settings.APP_DEFAULT_PASSCODE)
  await waitForSignIn()
})
afterAll(() => {
  phone.stop()
  expect(phone.bugs).toEqual([])
})
beforeEach(() => void vi.useRealTimers())

test('the user completes quests by using the app, and gets points for claiming them', async () => {
  const statusOf = (id: number) => selectors.questsSelector(phone.getState()).find(({ quest_id }) => quest_id === id)?.status
  await ask(user.syncQuestWithoutDebounce())
  expect(statusOf(1)).toBe(1)
  await ask(user.updateUserInfo({ wallet_address: '', nickname: 'Ann' }))
  await vi.waitFor(() => expect(statusOf(1)).toBe(2), 5000) // The app requests the quests again by itself.
  expect(await ask(user.claimQuest({ taskId: 1 }))).toMatchObject(done)
  expect(statusOf(1)).toBe(3)
  expect(selectors.userInfoSelector(phone.getState()).userInfo).toMatchObject({ nickname: 'Ann', point: 110 })
  expect(await ask(user.claimQuest({ taskId: 1 }))).toMatchObject({ as: 'failed' })

  const readSignals = () => selectors.questsSelector(phone.getState()).find(({ quest_id }) => quest_id === 1002)?.current_number
  expect(await ask(user.userMarkSignalRead({ signal_id: 's1' }))).toMatchObject(done)
  await vi.waitFor(() => expect(readSignals()).toBe(1), 5000)
})

test('a profile picture can be used after its upload, and is refused without one', async () => {
  const picture = { file_name: 'me.png', content_type: 'image/png', description: '', wallet_address: '' }
  const upload = () => outcomeOf(phone.dispatch(user.genAvatarAssetUploadUrl({ ...picture, image: new Blob(['png']) })))
  const uploaded = await upload()
  const avatar_asset_name = uploaded.as === 'done' ? uploaded.record : undefined
  await ask(user.updateUserInfo({ wallet_address: '', avatar_asset_name }))
  const { avatar = '' } = selectors.userInfoSelector(phone.getState()).userInfo ?? {}
  expect(await (await fetch(avatar)).text()).toBe('png')

  phone.steering.rules.push({ path: '_pictures', times: 1, status: 403 })
  expect(await upload()).toMatchObject({ as: 'failed' })
  const signed = { pre_signed_url: 'http://127.0.0.1:9', asset_name: 'x' } // No server listens at this URL.
  phone.steering.rules.push({ path: 'user/gen_avatar_asset_upload_url', times: 1, body: { result: 'success', data: signed } })
  expect(await upload()).toEqual({ as: 'failed', error: 'no_answer' })
  expect(await ask(user.updateUserInfo({ wallet_address: '', avatar_asset_name: 'none' }))).toMatchObject({ as: 'failed' })
})

test('an e-mail address is confirmed once, with the code from the mail', async () => {
  expect(await ask(user.triggerEmailVerification())).toMatchObject({ as: 'failed' })
  phone.steering.world.users[0]!.email = 'ann@vantorel.example'
  expect(await ask(user.triggerEmailVerification())).toMatchObject(done)
  const { code } = phone.steering.world.mails[0]!
  const outcomes = []
  for (const tried of ['wrong', code, code]) outcomes.push(await ask(user.confirmEmail({ code: tried })))
  expect(outcomes).toEqual([
    { as: 'failed', error: 'not exist' },
    expect.objectContaining(done),
    { as: 'failed', error: 'used code' },
  ])
})

test('a promotion code gives points only once, and each refusal has its own error', async () => {
  const outcomes: object[] = []
  for (const code of ['WELCOME50', 'WELCOME50', 'SPRING', 'none', phone.steering.world.users[0]!.referralCode])
    outcomes.push(await ask(user.claimReward({ code })))
  const { CLAIMED_CODE, EXPIRED_CODE, NOT_EXIST, CLAIM_YOUR_CODE } = ERewardError
  const refused = [CLAIMED_CODE, EXPIRED_CODE, NOT_EXIST, CLAIM_YOUR_CODE].map((error) => ({ as: 'failed', error }))
  expect(outcomes).toMatchObject([{ as: 'done', record: { reward_amount: 50 } }, ...refused])
})

test('a new user owns an NFT, and the app no longer lists it once it is gone', async () => {
  await ask(user.getNftCollections({ chain_id: 1 }))
  const [collection] = selectors.nftCollectionsSelector(phone.getState())
  expect(collection).toMatchObject({ nft_count: 1 })
  const itemsNow = async () => {
    await ask(user.getNFTItems({ chain_id: 1, collection_symbol: collection!.symbol }))
    return selectors.nftItemsSelector(phone.getState())[collection!.symbol]
  }
  expect(await itemsNow()).toHaveLength(1)
  phone.steering.rules.push({ path: 'user/get_nft_items', times: 1, body: { result: 'success', data: { items: [] } } })
  expect(await itemsNow()).toEqual([])
})

test('an NFT with a very long name, which anyone can send to the user, does not fill the page', async () => {
  const name = `You have won${'\n'.repeat(60)}${'5,000 USDC '.repeat(60)}\u202e`
  const items = [{ symbol: 'constructor', token_id: '1', name, contract_name: name, creator_name: name }]
  const body = { result: 'success', data: { items } }
  phone.steering.rules.push(...['collections', 'items'].map((kind) => ({ path: `user/get_nft_${kind}`, times: 1, body })))
  await ask(user.getNftCollections({ chain_id: 1 }))
  const itemsNow = () => selectors.nftItemsOfSelector(phone.getState(), 'constructor')
  expect(itemsNow()).toBeUndefined() // Not the `constructor` that every object inherits.
  await ask(user.getNFTItems({ chain_id: 1, collection_symbol: 'constructor' }))
  const shown = expect.stringMatching(/^You have won 5,000 USDC.{0,40}$/)
  expect(selectors.nftCollectionsSelector(phone.getState())).toMatchObject([{ name: shown, creator_name: shown }])
  expect(itemsNow()).toMatchObject([{ name: shown, contract_name: shown }])
})

test('a long history loads page by page, without duplicates', async () => {
  const mnemonic = 'test test test test test test test test test test test junk'
  await phone.keyring.importAccount({ keyringType: EKeyringType.MULTI_CHAIN, mnemonic })
  await waitForSignIn()
  const pages: unknown[] = []
  const next = { isRefresh: false }
  await ask(user.getPointTransaction())
  for (const _ of [2, 3, 4]) {
    pages.push(selectors.pointTransactionsSelector(phone.getState()).length)
    await ask(user.getPointTransaction(undefined, next))
  }
  expect(pages).toEqual([20, 40, 45])
  expect(new Set(selectors.pointTransactionsSelector(phone.getState()).map(({ txn_id }) => txn_id)).size).toBe(45)

  await ask(user.getUserReferredUsers())
  await ask(user.getUserReferredUsers(undefined, next))
  expect(new Set(selectors.referredUsersSelector(phone.getState()).map(({ name }) => name)).size).toBe(57)

  await ask(user.getUserReferralInfo())
  const claims = await Promise.all([1, 2].map(() => ask(user.claimReferralReward())))
  expect(claims).toMatchObject([{ as: 'done', record: 120 }, { as: 'dropped' }])
  expect(selectors.referralInfoSelector(phone.getState())).toMatchObject({ total_claimable_point: 0, total_claimed_point: 1500 })
})
