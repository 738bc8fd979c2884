import { createReducer } from '@reduxjs/toolkit'
import { uniqBy } from 'es-toolkit'
import { addRecentSendingAddress, removeRecentSendingAddress } from './actions'
import { type UserRecord, UserStatus } from './records'
import { getEventQuestDetail, getUserInfo, updateUserInfo } from './requests'
import { unknownUser } from './userData'

const profileOf = ({ nickname, avatar_url, email, role, user_status, email_status, lang }: UserRecord) => {
  return { nickname, avatar: avatar_url, email, role, userStatus: user_status, emailStatus: email_status, lang }
}

/** The profile of a user, and the addresses that they have sent to. */
export const profileReducer = createReducer(unknownUser, (on) => {
  on.addCase(getUserInfo.success, (user, { payload, meta: { address, accountId } }) => {
    const { referred_code, point } = payload
    user.info = { ...profileOf(payload), referredCode: referred_code, point, address, accountId }
  })
  on.addCase(updateUserInfo.success, (user, { payload, meta: { address } }) => {
    user.info = { ...user.info, ...profileOf(payload), address }
  })
  on.addCase(getEventQuestDetail.success, (user) => {
    user.info = { ...user.info, userStatus: UserStatus.VTR_BETA } // Only users in the beta programme can see event quests.
  })

  on.addCase(addRecentSendingAddress, (user, { payload: { address } }) => {
    const recent = [{ address }, ...(user.recentSendingAddress ?? [])]
    user.recentSendingAddress = uniqBy(recent, (entry) => entry.address).slice(0, 3)
  })
  on.addCase(removeRecentSendingAddress, (user) => {
    user.recentSendingAddress = []
  })
})
