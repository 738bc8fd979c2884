import { createReducer } from '@reduxjs/toolkit'
import { claimReferralReward, getReferralClaimHistory, getUserReferralInfo, getUserReferredUsers } from './requests'
import { unknownUser } from './userData'

/** The friends that a user has referred, and the rewards for them. */
export const referralReducer = createReducer(unknownUser, (on) => {
  on.addCase(getUserReferralInfo.success, (user, { payload }) => {
    user.referralInfo = payload
  })
  on.addCase(getReferralClaimHistory.success, (user, { payload, meta: { isRefresh } }) => {
    user.referralClaimHistory = isRefresh ? payload : [...(user.referralClaimHistory ?? []), ...payload]
  })
  on.addCase(getUserReferredUsers.success, (user, { payload, meta: { isRefresh } }) => {
    user.referredUsers = isRefresh ? payload : [...(user.referredUsers ?? []), ...payload]
    user.referred_user_last_update_time = user.referredUsers.at(-1)?.update_time ?? 0
  })
  on.addCase(claimReferralReward.success, ({ referralInfo }, { payload: claimed_point }) => {
    if (!referralInfo) return
    referralInfo.total_claimed_point += claimed_point
    referralInfo.total_claimable_point -= claimed_point
  })
})
