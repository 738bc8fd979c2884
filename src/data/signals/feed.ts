import type { OnchainSignal } from './records'

/** A list of signals, newest first. Further pages are appended while the user scrolls. */
export type Feed = {
  signals: OnchainSignal[]
  /** A newer first page that was found but is not shown yet. */
  newer?: OnchainSignal[]
  /** Whether the signals were replaced after the next page was requested. That page would leave a gap and is dropped. */
  isReplaced: boolean
}

export const emptyFeed: Feed = { signals: [], isReplaced: false }

/** Appends the next page, or replaces the feed on a refresh. Returns false when the page was dropped. */
export function addPage(feed: Feed, page: OnchainSignal[], isRefresh: boolean) {
  if (isRefresh) Object.assign(feed, { signals: page, newer: undefined })
  else if (feed.isReplaced) return false
  else feed.signals.push(...page)
  return true
}

/** Compares a new first page with the feed: fills an empty feed, keeps newer signals in `newer`, or changes nothing. */
export function checkFirstPage(feed: Feed, page: OnchainSignal[]) {
  const [first] = page
  const [current] = feed.signals
  if (!current) feed.signals = page
  else if (first && first.publish_time > current.publish_time) feed.newer = page
}

/** Replaces all signals of the feed with the newer ones. */
export function showNewer(feed: Feed) {
  if (feed.newer) Object.assign(feed, { signals: feed.newer, newer: undefined, isReplaced: true })
}
