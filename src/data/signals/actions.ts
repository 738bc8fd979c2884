import { createAction } from '@reduxjs/toolkit'

// These show the newer signals that were found, in place of the feed's current ones.
export const takeInNewLatestSignals = createAction('ONCHAIN_TAKE_IN_NEW_LATEST_SIGNALS')
export const takeInNewFollowingSignals = createAction('ONCHAIN_TAKE_IN_NEW_FOLLOWING_SIGNALS')
