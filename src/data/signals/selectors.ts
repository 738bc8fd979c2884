import { selectedAccountUIDSelector } from '@/data/auth/selectors'
import type { RootState } from '@/data/state'
import type { FollowingFeed } from './slice'
import { emptyFeed } from './feed'

const emptyFollowingFeed: FollowingFeed = { ...emptyFeed, page_index: 0 }

/** The feed of the selected account. The feed of another account is never shown. */
export const followingFeedOf = (state: RootState) => {
  const { following } = state.signals
  return following.userId === selectedAccountUIDSelector(state) ? following : emptyFollowingFeed
}

export const latestSignalsSelector = (state: RootState) => state.signals.latest.signals
/** Newer signals that are not shown yet, undefined when there are none. */
export const newLatestSignalsSelector = (state: RootState) => state.signals.latest.newer
export const followingSignalsSelector = (state: RootState) => followingFeedOf(state).signals
export const newFollowingSignalsSelector = (state: RootState) => followingFeedOf(state).newer
