import { createSelector } from '@reduxjs/toolkit'
import { tokensOf } from '@/data/auth/records'
import { selectedAccountUIDSelector } from '@/data/auth/selectors'
import { selectedChainIdSelector } from '@/data/engine/selectors'
import type { RootState } from '@/data/state'
import { accountDataSelector } from '@/data/wallet/selectors'
import { renderShortAddress } from '@/lib/address'
import { getOwn } from '@/lib/getOwn'
import { QuestType, QuestUserStatus, type UserQuest } from './records'
import { unknownUser } from './userData'

const none: never[] = []
const empty: Record<string, never> = {}

/** The profiles of all accounts that have been signed in on this phone, by user id. */
const accountListSelector = (state: RootState) => state.user
const userSelector = (state: RootState) => state.user[selectedAccountUIDSelector(state) ?? 0] ?? unknownUser

// Unless a comment says otherwise, the selectors below return data of the selected account's user.
export const userInfoSelector = createSelector([userSelector, accountListSelector], ({ info }, users) => {
  return { userInfo: info, users }
})

/** The profile of any account, undefined until the account has been signed in on this phone. */
export function profileOf(state: RootState, accountId: string) {
  const tokens = tokensOf(state.auth, accountId)
  const uid = tokens?.uid ?? tokens?.[accountDataSelector(state)[accountId]?.chainId ?? 1]?.uid
  return state.user[uid ?? 0]?.info
}

/** The name under which the app shows an account. */
export const accountNameOf = (state: RootState, accountId: string) =>
  profileOf(state, accountId)?.nickname || renderShortAddress(accountDataSelector(state)[accountId]?.address ?? '')

const nftSelector = (state: RootState) => userSelector(state)[selectedChainIdSelector(state) ?? 0]
/** On the selected chain. */
export const nftCollectionsSelector = (state: RootState) => nftSelector(state)?.collections ?? none
/** By the symbol of their collection, on the selected chain. */
export const nftItemsSelector = (state: RootState) => nftSelector(state)?.nftItems ?? empty
export const nftItemsOfSelector = (state: RootState, collection: string) => getOwn(nftItemsSelector(state), collection)

export const questsSelector = (state: RootState) => userSelector(state).quests ?? none
const questsThat = (matches: (quest: UserQuest) => boolean) =>
  createSelector([questsSelector], (quests) => quests.filter(matches))
const isOpen = ({ status }: UserQuest) => status !== QuestUserStatus.CLAIMED && status !== QuestUserStatus.EXPIRED
export const newbieTasksSelector = questsThat((quest) => quest.quest_type === QuestType.NEWBIE_TASKS && isOpen(quest))
export const dailyQuestsSelector = questsThat(({ quest_type }) => quest_type === QuestType.DAILY_TASKS)
export const achievementsSelector = questsThat(({ quest_type }) => quest_type === QuestType.ACHIEVEMENT_TASKS)
export const eventQuestsSelector = questsThat(({ quest_type }) => quest_type === QuestType.EVENT_TASKS)
const claimableQuestsSelector = questsThat(({ status }) => status === QuestUserStatus.REACHED)
export const amountClaimableQuestsSelector = (state: RootState) => claimableQuestsSelector(state).length
/** When the daily quests are renewed, in milliseconds; 0 when that is not known. */
export const dailyRenewalSelector = (state: RootState) => userSelector(state).dailyRenewalTs ?? 0
export const eventQuestDetailSelector = (state: RootState) => userSelector(state).eventQuest ?? empty

export const pointTransactionsSelector = (state: RootState) => userSelector(state).transactions ?? none

export const referralInfoSelector = (state: RootState) => userSelector(state).referralInfo
export const referralClaimHistorySelector = (state: RootState) => userSelector(state).referralClaimHistory
export const referredUsersSelector = (state: RootState) => userSelector(state).referredUsers ?? none
export const isLoadingClaimReferralRewardSelector = (state: RootState) =>
  Boolean(userSelector(state).isLoadingClaimReferralReward)
export const isFetchingGetReferralClaimHistorySelector = (state: RootState) =>
  Boolean(userSelector(state).isFetchingGetReferralClaimHistory)

export const getRecentSendingAddress = (state: RootState) => userSelector(state).recentSendingAddress ?? none
