import { isAnyOf } from '@reduxjs/toolkit'
import { linkAccessToken } from '@/data/auth/requests'
import { selectedAccountUIDSelector } from '@/data/auth/selectors'
import { changeLanguage } from '@/data/language/slice'
import type { RootState } from '@/data/state'
import { hideLoading, showLoading } from '@/data/ui/slice'
import { isSupported } from '@/i18n/language'
import { outcomeOf } from '@/store/runner'
import type { AppStore } from '@/store/store'
import { genAvatarAssetUploadUrl, getUserInfo, syncQuest, updateUserInfo, userMarkSignalRead } from './requests'

const blocksTheScreen = isAnyOf(linkAccessToken, updateUserInfo, genAvatarAssetUploadUrl)
const movesQuests = isAnyOf(updateUserInfo.success, userMarkSignalRead.success)

export function followUserRequests({ followUps }: AppStore<RootState>) {
  let running = 0
  followUps.startListening({
    matcher: blocksTheScreen,
    effect: async (trigger, { dispatch }) => {
      running++
      dispatch(showLoading())
      await outcomeOf(trigger) // However it ends.
      if (--running === 0) dispatch(hideLoading())
    },
  })
  followUps.startListening({
    matcher: movesQuests,
    effect: (_, { dispatch }) => void dispatch(syncQuest()),
  })
  // The app speaks the language of the user's profile.
  followUps.startListening({
    actionCreator: getUserInfo.success,
    effect: ({ payload: { lang = '' }, meta }, { dispatch, getState }) => {
      const isSelected = meta.userId === selectedAccountUIDSelector(getState())
      if (isSelected && isSupported(lang)) dispatch(changeLanguage(lang))
    },
  })
  followUps.startListening({
    actionCreator: updateUserInfo.success,
    effect: ({ meta: { lang = '' } }, { dispatch }) => {
      if (isSupported(lang)) dispatch(changeLanguage(lang))
    },
  })
}
