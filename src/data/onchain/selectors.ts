import { selectedAccountUIDSelector } from '@/data/auth/selectors'
import { find } from '@/data/recent'
import type { RootState } from '@/data/state'
import type { FollowingFeed } from './slice'
import { emptyFeed } from './feed'
import type { SignalTag } from './records'

const nobodysFeed: FollowingFeed = { ...emptyFeed, page_index: 0 }

/** The selected account's own feed: that of an account before it is not shown. */
export const followingFeedOf = (state: RootState) => {
  const { following } = state.onchain
  return following.userId === selectedAccountUIDSelector(state) ? following : nobodysFeed
}

export const latestSignalsSelector = (state: RootState) => state.onchain.latest.signals
/** What waits to be taken in; missing when nothing does. */
export const newLatestSignalsSelector = (state: RootState) => state.onchain.latest.newer
export const followingSignalsSelector = (state: RootState) => followingFeedOf(state).signals
export const newFollowingSignalsSelector = (state: RootState) => followingFeedOf(state).newer

/** A signal with its content. */
export const signalDetailSelector = (state: RootState, signal_id: string) => find(state.onchain.signalDetails, signal_id)

/** What the feeds know of a signal: all but its text, and what is related to it. */
export const listedSignalSelector = (state: RootState, signal_id: string) => {
  const lists = [
    latestSignalsSelector(state),
    followingSignalsSelector(state),
    ...state.onchain.signalsByTag.map(({ value }) => value.items),
  ]
  for (const signals of lists) {
    const listed = signals.find((signal) => signal.signal_id === signal_id)
    if (listed) return listed
  }
  return undefined
}

export const keyOfTags = (tags: SignalTag[]) => `${tags.map(({ tag }) => tag).join()}_${tags[0]?.tag_type}`
export const signalsByTagSelector = (state: RootState, tags: SignalTag[]) => find(state.onchain.signalsByTag, keyOfTags(tags))

export const monitorTokensSelector = (state: RootState) => state.onchain.monitorTokens
export const smartTradersSelector = (state: RootState) => state.onchain.smartTraders
export const suggestedAlertsSelector = (state: RootState) => state.onchain.suggestedAlerts
