import { createReducer, type PayloadAction } from '@reduxjs/toolkit'
import * as user from './requests'
import { type ErrorField, unknownUser, type RunningFlag, type UserData } from './userData'

type Phases = Record<'start' | 'success' | 'error', { type: string }>

const fieldsOfRequests: [Phases, ErrorField, RunningFlag?][] = [
  [user.getNFTItems, 'errorGetNFTTokens'],
  [user.getUserInfo, 'errorGetUserInfo'],
  [user.updateUserInfo, 'errorUpdateUserInfo'],
  [user.genAvatarAssetUploadUrl, 'errorGenAvatarAssetUploadUrl'],
  [user.syncQuest, 'errorSyncQuest'],
  [user.syncQuestWithoutDebounce, 'errorSyncQuest'],
  [user.claimQuest, 'errorClaimQuest'],
  [user.getUserReferralInfo, 'errorGetReferralInfo'],
  [user.getReferralClaimHistory, 'errorGetReferralClaimHistory', 'isFetchingGetReferralClaimHistory'],
  [user.claimReferralReward, 'errorClaimReferralReward', 'isLoadingClaimReferralReward'],
  [user.getUserReferredUsers, 'errorGetReferredUser'],
  [user.getEventQuestDetail, 'errorGetEventQuestDetail'],
]

/** The last error of each of a user's requests, and for some of them whether they are running. */
export const requestStatusReducer = createReducer(unknownUser, (on) => {
  for (const [{ start, success, error }, failure, running] of fieldsOfRequests) {
    const setRunning = (user: UserData, isRunning: boolean) => {
      if (running) user[running] = isRunning
    }
    on.addCase(start.type, (user) => {
      user[failure] = null
      setRunning(user, true)
    })
    on.addCase(success.type, (user) => setRunning(user, false))
    on.addCase(error.type, (user, { payload }: PayloadAction<string>) => {
      user[failure] = payload
      setRunning(user, false)
    })
  }
})
