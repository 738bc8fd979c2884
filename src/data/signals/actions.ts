import { createAction } from '@reduxjs/toolkit'

// Each feed begins anew with the newer signals that were found.
export const takeInNewLatestSignals = createAction('ONCHAIN_TAKE_IN_NEW_LATEST_SIGNALS')
export const takeInNewFollowingSignals = createAction('ONCHAIN_TAKE_IN_NEW_FOLLOWING_SIGNALS')
