import { createNextState, createReducer, type PayloadAction } from '@reduxjs/toolkit'
import { uniqBy } from 'es-toolkit'
import { UserStatus } from '@/config/domain'
import { resetWallet } from '@/data/auth/actions'
import { addRecentSendingAddress, removeRecentSendingAddress } from './actions'
import {
  type NftCollection,
  type NftItem,
  type PointTransaction,
  type ReferralClaim,
  type ReferralInfo,
  type ReferredUser,
  type UserInfo,
  type UserQuest,
  type UserRecord,
} from './records'
import {
  claimQuest,
  claimReferralReward,
  genAvatarAssetUploadUrl,
  getEventQuestDetail,
  getNftCollections,
  getNFTItems,
  getPointTransaction,
  getReferralClaimHistory,
  getUserInfo,
  getUserReferralInfo,
  getUserReferredUsers,
  syncQuest,
  syncQuestWithoutDebounce,
  updateUserInfo,
  userMarkSignalRead,
} from './requests'

type Phases = Record<'start' | 'success' | 'error', { type: string }>
type ErrorField =
  | 'errorGetNFTTokens'
  | 'errorGetUserInfo'
  | 'errorUpdateUserInfo'
  | 'errorGenAvatarAssetUploadUrl'
  | 'errorSyncQuest'
  | 'errorClaimQuest'
  | 'errorGetReferralInfo'
  | 'errorGetReferralClaimHistory'
  | 'errorClaimReferralReward'
  | 'errorGetReferredUser'
  | 'errorGetEventQuestDetail'
type RunningMark = 'isFetchingGetReferralClaimHistory' | 'isLoadingClaimReferralReward'

/** Where the last failure of a request is kept until it is asked again, and for some that they are running. */
const traces: [Phases, ErrorField, RunningMark?][] = [
  [getNFTItems, 'errorGetNFTTokens'],
  [getUserInfo, 'errorGetUserInfo'],
  [updateUserInfo, 'errorUpdateUserInfo'],
  [genAvatarAssetUploadUrl, 'errorGenAvatarAssetUploadUrl'],
  [syncQuest, 'errorSyncQuest'],
  [syncQuestWithoutDebounce, 'errorSyncQuest'],
  [claimQuest, 'errorClaimQuest'],
  [getUserReferralInfo, 'errorGetReferralInfo'],
  [getReferralClaimHistory, 'errorGetReferralClaimHistory', 'isFetchingGetReferralClaimHistory'],
  [claimReferralReward, 'errorClaimReferralReward', 'isLoadingClaimReferralReward'],
  [getUserReferredUsers, 'errorGetReferredUser'],
  [getEventQuestDetail, 'errorGetEventQuestDetail'],
]

/** All that is known of one user. What has never been fetched is missing. */
export type UserData = Partial<Record<ErrorField, string | null> & Record<RunningMark, boolean>> & {
  info?: UserInfo
  quests?: UserQuest[]
  /** When the daily quests are renewed, in milliseconds of the phone's clock. */
  dailyRenewalTs?: number
  /** The ledger of points, newest first; `lastTxnId` is where its next page begins. */
  transactions?: PointTransaction[]
  lastTxnId?: number
  referralInfo?: ReferralInfo
  referralClaimHistory?: ReferralClaim[]
  referredUsers?: ReferredUser[]
  referred_user_last_update_time?: number
  eventQuest?: Record<number, Record<string, unknown>>
  /** The last three, newest first. */
  recentSendingAddress?: { address: string }[]
  [chainId: number]: { collections?: NftCollection[]; nftItems?: Record<string, NftItem[]> } | undefined
}
/** The users that the accounts of this wallet have been signed in as. */
export type UserState = { errorMarkSignalRead?: string | null; [userId: number]: UserData | undefined }

const initialState: UserState = {}
const RENEWAL_BLUR_MS = 2000

const userOf = (state: UserState, { userId }: { userId: number }) => (state[userId] ??= {})
const infoOf = (state: UserState, whose: { userId: number }) => (userOf(state, whose).info ??= {})

const tracesOf = new Map<string, (payload?: string) => object>()
for (const [{ start, success, error }, failure, running] of traces) {
  const runs = (isRunning: boolean) => running && { [running]: isRunning }
  tracesOf.set(start.type, () => ({ [failure]: null, ...runs(true) }))
  tracesOf.set(error.type, (payload) => ({ [failure]: payload, ...runs(false) }))
  if (running) tracesOf.set(success.type, () => ({ ...runs(false) }))
}
const leavesTrace = (action: { type: string }): action is PayloadAction<string, string, { userId: number }> => {
  return tracesOf.has(action.type)
}

/** The users as they were saved, without what was running then: it has ended with the app. */
export const endRequests = (users: UserState) =>
  createNextState(users, (saved) => {
    for (const user of Object.values(saved)) {
      if (typeof user === 'object' && user) for (const [, , running] of traces) if (running) delete user[running]
    }
  })

const profileOf = ({ nickname, avatar_url, email, role, user_status, email_status, lang }: UserRecord) => {
  return { nickname, avatar: avatar_url, email, role, userStatus: user_status, emailStatus: email_status, lang }
}

/** Puts an entry into its place, unless the ledger has it already: the answers to two claims may come in either order. */
function enter(ledger: PointTransaction[], entry: PointTransaction) {
  if (ledger.some(({ txn_id }) => txn_id === entry.txn_id)) return
  const place = ledger.findIndex(({ txn_id }) => txn_id < entry.txn_id)
  ledger.splice(place < 0 ? ledger.length : place, 0, entry)
}

export const userReducer = createReducer(initialState, (on) => {
  on.addCase(getUserInfo.success, (state, { payload, meta }) => {
    const { referred_code, point } = payload
    const { address, accountId } = meta
    userOf(state, meta).info = { ...profileOf(payload), referredCode: referred_code, point, address, accountId }
  })
  on.addCase(updateUserInfo.success, (state, { payload, meta }) => {
    Object.assign(infoOf(state, meta), profileOf(payload), { address: meta.address })
  })

  on.addCase(getNftCollections.success, (state, { payload, meta }) => {
    const chain = (userOf(state, meta)[meta.chainId] ??= {})
    chain.collections = payload
  })
  on.addCase(getNFTItems.success, (state, { payload, meta }) => {
    const chain = (userOf(state, meta)[meta.chainId] ??= {})
    chain.nftItems = { ...chain.nftItems, [meta.collection]: payload }
  })

  for (const { success } of [syncQuest, syncQuestWithoutDebounce]) {
    on.addCase(success, (state, { payload: { quests, daily_time_left }, meta }) => {
      const user = userOf(state, meta)
      const renewal = Date.now() + daily_time_left * 1000
      // The answers count in whole seconds, and take their time: a moment that moves by less is still the same.
      const isSame = Math.abs(renewal - (user.dailyRenewalTs ?? 0)) < RENEWAL_BLUR_MS
      Object.assign(user, { quests, ...(!isSame && { dailyRenewalTs: renewal }) })
    })
  }
  on.addCase(claimQuest.success, (state, { payload: quests, meta }) => {
    const user = userOf(state, meta)
    const ledger = (user.transactions ??= [])
    for (const quest of quests) {
      user.quests = user.quests?.map((held) => (held.quest_id === quest.quest_id ? quest : held))
      if (quest.txn_info) enter(ledger, quest.txn_info)
    }
    user.lastTxnId = ledger.at(-1)?.txn_id ?? user.lastTxnId
    if (quests.some(({ txn_info }) => txn_info)) infoOf(state, meta).point = ledger[0]!.after_point
  })
  on.addCase(getPointTransaction.success, (state, { payload, meta }) => {
    const user = userOf(state, meta)
    user.transactions = meta.isRefresh ? payload : [...(user.transactions ?? []), ...payload]
    user.lastTxnId = payload.at(-1)?.txn_id ?? user.lastTxnId
  })
  on.addCase(getEventQuestDetail.success, (state, { payload, meta }) => {
    const user = userOf(state, meta)
    user.eventQuest = { ...user.eventQuest, [meta.questId]: payload }
    infoOf(state, meta).userStatus = UserStatus.VTR_BETA // Whoever sees an event quest takes part in the beta programme.
  })

  on.addCase(getUserReferralInfo.success, (state, { payload, meta }) => {
    userOf(state, meta).referralInfo = payload
  })
  on.addCase(getReferralClaimHistory.success, (state, { payload, meta }) => {
    const user = userOf(state, meta)
    user.referralClaimHistory = meta.isRefresh ? payload : [...(user.referralClaimHistory ?? []), ...payload]
  })
  on.addCase(getUserReferredUsers.success, (state, { payload, meta }) => {
    const user = userOf(state, meta)
    user.referredUsers = meta.isRefresh ? payload : [...(user.referredUsers ?? []), ...payload]
    user.referred_user_last_update_time = user.referredUsers.at(-1)?.update_time ?? 0
  })
  on.addCase(claimReferralReward.success, (state, { payload: claimed_point, meta }) => {
    const { referralInfo } = userOf(state, meta)
    if (!referralInfo) return
    referralInfo.total_claimed_point += claimed_point
    referralInfo.total_claimable_point -= claimed_point
  })

  on.addCase(addRecentSendingAddress, (state, { payload: { userId, address } }) => {
    const user = userOf(state, { userId })
    user.recentSendingAddress = uniqBy([{ address }, ...(user.recentSendingAddress ?? [])], (recent) => recent.address).slice(
      0,
      3,
    )
  })
  on.addCase(removeRecentSendingAddress, (state, { payload }) => {
    userOf(state, payload).recentSendingAddress = []
  })
  on.addCase(resetWallet, () => initialState)

  on.addCase(userMarkSignalRead.start, (state) => {
    state.errorMarkSignalRead = null
  })
  on.addCase(userMarkSignalRead.error, (state, { payload }) => {
    state.errorMarkSignalRead = payload
  })
  on.addMatcher(leavesTrace, (state, { type, payload, meta }) => {
    Object.assign(userOf(state, meta), tracesOf.get(type)?.(payload))
  })
})
