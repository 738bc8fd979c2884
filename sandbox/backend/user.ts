import { randomBytes } from 'node:crypto'
import { OnchainAlertMethodStatus, OnchainAlertMethodType } from '@/data/alerts/records'
import { EmailVerificationStatus, ERewardError, QuestUserStatus, UserStatus } from '@/data/user/records'
import { nftsOf } from '../chains/nfts.ts'
import { readClaims } from '../signatures.ts'
import { serverTime, type World } from '../world.ts'
import { countAction, countLogin, dailyTimeLeft, questsOf } from '../world/quests.ts'
import { award, balanceOf, newUser, OLD_HAND, pay, type User, userOf, userOfAddress } from '../world/users.ts'
import { watcherOf } from '../world/watchers.ts'
import { type Caller, type Domain, type Params, refuse } from './domain.ts'

const profileOf = (user: User) => {
  const { nickname, avatar_url, email, email_status, lang, user_status, referralCode } = user
  const shown = { nickname, avatar_url, email, email_status, lang, user_status, referred_code: referralCode }
  return { ...shown, role: 0, point: balanceOf(user) }
}

/** A page of a list that starts with its newest entry: the entries after the cursor `last`, or the first ones if that is 0. */
const pageOf = <Entry>(entries: Entry[], cursorOf: (entry: Entry) => number, last = '0', limit = '20') =>
  entries.filter((entry) => !Number(last) || cursorOf(entry) < Number(last)).slice(0, Number(limit))

const isFree = (world: World, user: User, name: string) =>
  world.users.every((other) => other === user || other.nickname.toLowerCase() !== name.toLowerCase())

const promotions: Record<string, { name: string; reward_amount: number; refusal?: string }> = {
  WELCOME50: { name: 'Welcome to Vantorel', reward_amount: 50 },
  SIGNALS1500: { name: 'Signal week', reward_amount: 1500 },
  SPRING: { name: 'Spring gift', reward_amount: 20, refusal: ERewardError.EXPIRED_CODE },
  FIRST100: { name: 'The first hundred', reward_amount: 100, refusal: ERewardError.EXCEED_LIMIT },
  TEAM: { name: 'For the team', reward_amount: 500, refusal: ERewardError.FORBIDDEN },
}

/** The reward for a promotion code or a friend's referral code. Refuses codes that the user cannot claim. */
function lookUp({ code = '' }: Params, world: World, caller: Caller) {
  const user = userOf(world, caller)
  const promotion = promotions[code]
  if (promotion) {
    const { refusal = user.codes.includes(code) && ERewardError.CLAIMED_CODE, ...info } = promotion
    return refusal ? refuse(refusal, 'The code cannot be claimed') : { info }
  }
  if (code === OLD_HAND.code && !userOfAddress(world, OLD_HAND.address)) newUser(world, OLD_HAND.address, caller)
  const friend = world.users.find(({ referralCode }) => referralCode === code)
  if (!friend) return refuse(ERewardError.NOT_EXIST, 'There is no such code')
  if (friend === user) refuse(ERewardError.CLAIM_YOUR_CODE, 'This is your own code')
  if (user.referredBy) refuse(ERewardError.REFERRED, 'Another friend has invited you')
  return { info: { name: friend.nickname, reward_amount: award.newcomer }, friend }
}

export const user: Domain = {
  get: {
    get_user_info: (_, world, caller) => profileOf(userOf(world, caller)),

    get_nft_collections: async ({ chain_id = '' }, world, caller) => {
      const items = await nftsOf(userOf(world, caller).addresses, chain_id, caller)
      const [first] = items
      if (!first) return { items: [] }
      const collection = { symbol: first.symbol, name: first.contract_name, img_url: first.img_url, nft_count: items.length }
      return { items: [{ ...collection, creator_name: 'Sandbox Artists', creator_link: 'https://vantorel.example/artists' }] }
    },
    get_nft_items: async ({ chain_id = '', collection_symbol }, world, caller) => {
      const items = await nftsOf(userOf(world, caller).addresses, chain_id, caller)
      return { items: items.filter(({ symbol }) => symbol === collection_symbol) }
    },

    get_point_txn: ({ last_txn_id, limit }, world, caller) => {
      const { ledger } = userOf(world, caller)
      return { txns: pageOf(ledger, ({ txn_id }) => txn_id, last_txn_id, limit) }
    },

    get_referral_info: (_, world, caller) => {
      const { referralCode, referred, claims, claimable, referredBy } = userOf(world, caller)
      const referrer = world.users.find(({ uid }) => uid === referredBy?.uid)
      return {
        code: referralCode,
        total_claimable_point: claimable,
        total_claimed_point: claims.reduce((sum, { point }) => sum + point, 0),
        total_limit: 100,
        total_referee: referred.length,
        refer_reward: award.referrer,
        referee_award: award.newcomer,
        referred_by_name: referrer?.nickname,
        referred_by_avatar: referrer?.avatar_url,
        referred_ts: referredBy?.time,
      }
    },
    get_referral_claim_history: ({ last_claim_id, limit }, world, caller) => {
      const { claims } = userOf(world, caller)
      return { items: pageOf(claims, ({ claim_id }) => claim_id, last_claim_id, limit) }
    },
    get_referred_users: ({ last_update_time, limit }, world, caller) => {
      const { referred } = userOf(world, caller)
      return { items: pageOf(referred, ({ update_time }) => update_time, last_update_time, limit) }
    },

    get_promotion_code_info: (params, world, caller) => lookUp(params, world, caller).info,

    get_event_quest_details: ({ quest_id }, world, caller) => {
      userOf(world, caller).user_status = UserStatus.VTR_BETA
      return { quest_id: Number(quest_id), title: 'Beta programme', description: 'Be the first to see new features.' }
    },
  },

  post: {
    update_user_info: ({ nickname, avatar_asset_name, email, lang }, world, caller) => {
      const changed = userOf(world, caller)
      if (nickname !== undefined) {
        if (!nickname || !isFree(world, changed, nickname)) refuse('error_param', 'The nickname is taken')
        changed.nickname = nickname
        countAction(world, changed, 'nickname')
      }
      if (avatar_asset_name) {
        if (!world.pictures[avatar_asset_name]?.bytes) refuse('error_param', 'There is no such picture')
        changed.avatar_url = `${caller.origin}/_pictures/${avatar_asset_name}`
        countAction(world, changed, 'avatar')
      }
      if (email) Object.assign(changed, { email, email_status: EmailVerificationStatus.NOT_VERIFIED })
      if (lang) changed.lang = lang
      return profileOf(changed)
    },
    check_valid_nickname: ({ nickname = '' }, world, caller) => {
      return { is_valid: nickname !== '' && isFree(world, userOf(world, caller), nickname) }
    },
    gen_avatar_asset_upload_url: ({ file_name = 'picture' }, world, caller) => {
      const { uid } = userOf(world, caller)
      const signature = randomBytes(12).toString('hex')
      const name = `${uid}-${signature.slice(0, 8)}-${file_name.replace(/[^\w.-]/g, '')}`
      world.pictures[name] = { signature }
      return { pre_signed_url: `${caller.origin}/_pictures/${name}?signature=${signature}`, asset_name: name }
    },

    sync_quest: (_, world, caller) => {
      const asker = userOf(world, caller)
      countLogin(world, asker)
      return { quests: questsOf(world, asker), daily_time_left: dailyTimeLeft(world) }
    },
    claim_quest: ({ user_quest_ids = '' }, world, caller) => {
      const claimant = userOf(world, caller)
      const ids = user_quest_ids.split(',').map(Number)
      const reached = questsOf(world, claimant).filter(({ user_quest_id: id, status }) => {
        return ids.includes(id) && status === QuestUserStatus.REACHED
      })
      if (reached.length < ids.length) refuse('error_param', 'The quest cannot be claimed')
      claimant.claimed.push(...ids)
      const quests = reached.map((quest) => {
        return { ...quest, status: QuestUserStatus.CLAIMED, txn_info: pay(world, claimant, quest.title, quest.reward_point) }
      })
      return { quests }
    },
    mark_signal_read: ({ signal_encoded_info }, world, caller) => countMark(world, caller, 'signal', signal_encoded_info),
    mark_open_link: ({ link_encoded_info }, world, caller) => countMark(world, caller, 'link', link_encoded_info),

    claim_referral_reward: (_, world, caller) => {
      const claimant = userOf(world, caller)
      const { claimable: point, claims } = claimant
      if (!point) refuse('error_param', 'There is nothing to claim')
      claimant.claimable = 0
      claims.unshift({ claim_id: (claims[0]?.claim_id ?? 0) + 1, point, create_ts: serverTime(world) })
      pay(world, claimant, 'Friends invited', point)
      return { claimed_point: point }
    },
    claim_promotion_code: (params, world, caller) => {
      const claimant = userOf(world, caller)
      const { info, friend } = lookUp(params, world, caller)
      if (friend) {
        const { nickname: name, avatar_url } = claimant
        claimant.referredBy = { uid: friend.uid, time: serverTime(world) }
        friend.referred.unshift({ name, avatar_url, point: award.referrer, update_time: serverTime(world) })
        friend.claimable += award.referrer
      } else claimant.codes.push(params.code!)
      pay(world, claimant, info.name, info.reward_amount)
      return info
    },

    /** The mail with the code can be read under GET /_sandbox/world. */
    trigger_email_verification: (_, world, caller) => {
      const asker = userOf(world, caller)
      const forAlerts = watcherOf(world, asker).methods[OnchainAlertMethodType.METHOD_EMAIL]
      const isWaiting = forAlerts?.status === OnchainAlertMethodStatus.VERIFYING
      if (!asker.email && !isWaiting) refuse('error_param', 'The user has no e-mail address')
      const send = (to: string, isForAlerts = false) =>
        world.mails.push({ to, uid: asker.uid, code: randomBytes(6).toString('hex'), isUsed: false, isForAlerts })
      if (isWaiting) send(forAlerts.value, true)
      if (!asker.email || asker.email_status === EmailVerificationStatus.VERIFIED) return
      asker.email_status = EmailVerificationStatus.PENDING
      send(asker.email)
    },
  },
}

/** Counts an action that the app has reported. The app signs its reports, so that users cannot complete quests with false ones. */
export function countMark(world: World, caller: Caller, action: 'signal' | 'link' | 'backup', token?: string) {
  const reader = userOf(world, caller)
  if (readClaims(token)?.user !== reader.uid) refuse('error_param', 'The mark is not signed by the app for this user')
  countAction(world, reader, action)
}
