import type { OnchainSignal } from './records'

/** A list of signals, the newest first, that grows at its end while it is read. */
export type Feed = {
  signals: OnchainSignal[]
  /** The new beginning, when the feed has one that has not been taken in. */
  newer?: OnchainSignal[]
  /** The signals have been replaced since the last next page was asked for: that page no longer fits them. */
  isReplaced: boolean
}

export const emptyFeed: Feed = { signals: [], isReplaced: false }

/** Tells whether the page was taken. */
export function takePage(feed: Feed, page: OnchainSignal[], isRefresh: boolean) {
  if (isRefresh) Object.assign(feed, { signals: page, newer: undefined })
  else if (feed.isReplaced) return false
  else feed.signals.push(...page)
  return true
}

/** What a look at the first page has found: nothing new, a new beginning, or what an empty feed was missing. */
export function takeLook(feed: Feed, page: OnchainSignal[]) {
  const [first] = page
  const [held] = feed.signals
  if (!held) feed.signals = page
  else if (first && first.publish_time > held.publish_time) feed.newer = page
}

/** The new beginning takes the place of all that is held. */
export function takeNewer(feed: Feed) {
  if (feed.newer) Object.assign(feed, { signals: feed.newer, newer: undefined, isReplaced: true })
}
