import { selectedAccountUIDSelector } from '@/data/auth/selectors'
import type { RootState } from '@/data/state'
import type { FollowingFeed } from './slice'
import { emptyFeed } from './feed'

const nobodysFeed: FollowingFeed = { ...emptyFeed, page_index: 0 }

/** The selected account's own feed: that of an account before it is not shown. */
export const followingFeedOf = (state: RootState) => {
  const { following } = state.signals
  return following.userId === selectedAccountUIDSelector(state) ? following : nobodysFeed
}

export const latestSignalsSelector = (state: RootState) => state.signals.latest.signals
/** What waits to be taken in; missing when nothing does. */
export const newLatestSignalsSelector = (state: RootState) => state.signals.latest.newer
export const followingSignalsSelector = (state: RootState) => followingFeedOf(state).signals
export const newFollowingSignalsSelector = (state: RootState) => followingFeedOf(state).newer
