import { createReducer } from '@reduxjs/toolkit'
import { takeInNewFollowingSignals, takeInNewLatestSignals } from './actions'
import { emptyFeed, type Feed, checkFirstPage, showNewer, addPage } from './feed'
import { getFollowingSignals, getLatestSignals, getNewFollowingSignals, getNewLatestSignals } from './requests'

/** The feed of one user. `page_index` is the last page that has been loaded. */
export type FollowingFeed = Feed & { userId?: number; page_index: number }

export type SignalsState = {
  latest: Feed
  following: FollowingFeed
}

const initialState: SignalsState = {
  latest: emptyFeed,
  following: { ...emptyFeed, page_index: 0 },
}

/** The feed of the user who sent the request. Replaces the feed of any other user, since only one is kept. */
function followingOf(state: SignalsState, { userId }: { userId?: number }) {
  if (state.following.userId !== userId) state.following = { ...emptyFeed, page_index: 0, userId }
  return state.following
}

export const signalsReducer = createReducer(initialState, (on) => {
  on.addCase(getLatestSignals.start, ({ latest }) => {
    latest.isReplaced = false
  })
  on.addCase(getLatestSignals.success, ({ latest }, { payload, meta }) => void addPage(latest, payload, meta.isRefresh))
  on.addCase(getNewLatestSignals.success, ({ latest }, { payload }) => checkFirstPage(latest, payload))
  on.addCase(takeInNewLatestSignals, ({ latest }) => showNewer(latest))

  on.addCase(getFollowingSignals.start, (state, { meta }) => {
    followingOf(state, meta).isReplaced = false
  })
  on.addCase(getFollowingSignals.success, (state, { payload, meta }) => {
    const feed = followingOf(state, meta)
    const isFirst = meta.isRefresh || !feed.signals.length
    if (addPage(feed, payload, meta.isRefresh)) feed.page_index = isFirst ? 0 : feed.page_index + 1
  })
  on.addCase(getNewFollowingSignals.success, (state, { payload, meta }) => checkFirstPage(followingOf(state, meta), payload))
  on.addCase(takeInNewFollowingSignals, ({ following }) => {
    showNewer(following)
    following.page_index = 0
  })
})
