import { createAction } from '@reduxjs/toolkit'

// Each of these actions replaces the signals of a feed with the newer ones that were found.
export const takeInNewLatestSignals = createAction('ONCHAIN_TAKE_IN_NEW_LATEST_SIGNALS')
export const takeInNewFollowingSignals = createAction('ONCHAIN_TAKE_IN_NEW_FOLLOWING_SIGNALS')
