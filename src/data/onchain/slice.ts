import { createReducer } from '@reduxjs/toolkit'
import { MonitorType, OnchainAlertType } from '@/config/domain'
import { deleteOnchainAlert } from '@/data/notification/requests'
import { keep, type Recent } from '@/data/recent'
import { clearSignalDetailsCache, takeInNewFollowingSignals, takeInNewLatestSignals } from './actions'
import { emptyFeed, type Feed, takeLook, takeNewer, takePage } from './feed'
import type { MonitorToken, OnchainSignal, SignalsPage, SmartTraderItem, SuggestedAlert } from './records'
import {
  getFollowingSignals,
  getLatestSignals,
  getMonitorTokens,
  getNewFollowingSignals,
  getNewLatestSignals,
  getSignalDetail,
  getSignalsByTag,
  getSmartTraders,
  getSuggestedAlerts,
} from './requests'
import { keyOfTags } from './selectors'

/** The feed of one user; `page_index` is the last page that it holds. */
export type FollowingFeed = Feed & { userId?: number; page_index: number }

export type OnchainState = {
  latest: Feed
  following: FollowingFeed
  signalDetails: Recent<OnchainSignal>
  /** By the tags and their type. */
  signalsByTag: Recent<SignalsPage>
  monitorTokens: MonitorToken[]
  smartTraders: SmartTraderItem[]
  /** Of the kind that was asked for last. */
  suggestedAlerts: SuggestedAlert[]
}

const initialState: OnchainState = {
  latest: emptyFeed,
  following: { ...emptyFeed, page_index: 0 },
  signalDetails: [],
  signalsByTag: [],
  monitorTokens: [],
  smartTraders: [],
  suggestedAlerts: [],
}

/** The feed of the user who has asked. Another user's makes room for it. */
function followingOf(state: OnchainState, { userId }: { userId?: number }) {
  if (state.following.userId !== userId) state.following = { ...emptyFeed, page_index: 0, userId }
  return state.following
}

export const onchainReducer = createReducer(initialState, (on) => {
  on.addCase(getLatestSignals.start, ({ latest }) => {
    latest.isReplaced = false
  })
  on.addCase(getLatestSignals.success, ({ latest }, { payload, meta }) => void takePage(latest, payload, meta.isRefresh))
  on.addCase(getNewLatestSignals.success, ({ latest }, { payload }) => takeLook(latest, payload))
  on.addCase(takeInNewLatestSignals, ({ latest }) => takeNewer(latest))

  on.addCase(getFollowingSignals.start, (state, { meta }) => {
    followingOf(state, meta).isReplaced = false
  })
  on.addCase(getFollowingSignals.success, (state, { payload, meta }) => {
    const feed = followingOf(state, meta)
    const isFirst = meta.isRefresh || !feed.signals.length
    if (takePage(feed, payload, meta.isRefresh)) feed.page_index = isFirst ? 0 : feed.page_index + 1
  })
  on.addCase(getNewFollowingSignals.success, (state, { payload, meta }) => takeLook(followingOf(state, meta), payload))
  on.addCase(takeInNewFollowingSignals, ({ following }) => {
    takeNewer(following)
    following.page_index = 0
  })

  on.addCase(getSignalDetail.success, (state, { payload }) => {
    state.signalDetails = keep(state.signalDetails, payload.signal_id, payload)
  })
  on.addCase(clearSignalDetailsCache, (state) => {
    state.signalDetails = []
  })
  on.addCase(getSignalsByTag.success, (state, { payload: { tags, ...page } }) => {
    state.signalsByTag = keep(state.signalsByTag, keyOfTags(tags), page)
  })

  on.addCase(getMonitorTokens.success, (state, { payload }) => {
    state.monitorTokens = payload
  })
  on.addCase(deleteOnchainAlert.success, (state, { payload: { alert_type, alert_target } }) => {
    if (alert_type !== OnchainAlertType.ALERT_TOKEN) return
    for (const token of state.monitorTokens) if (token.symbol === alert_target) token.is_monitored = MonitorType.OFF
  })
  on.addCase(getSmartTraders.success, (state, { payload }) => {
    state.smartTraders = payload
  })
  on.addCase(getSuggestedAlerts.success, (state, { payload }) => {
    state.suggestedAlerts = payload
  })
})
