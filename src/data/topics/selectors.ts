import { selectedAccountUIDSelector } from '@/data/auth/selectors'
import type { RootState } from '@/data/state'
import type { DappAlert, Topics } from './records'

const nothing: { topics: Topics; dapps: DappAlert[] } = { topics: { tokens: [], tags: [] }, dapps: [] }
const own = (state: RootState) => state.topics[selectedAccountUIDSelector(state) ?? 0] ?? nothing

/** The prices and news that the selected account's user waits for. */
export const topicsSelector = (state: RootState) => own(state).topics
export const dappAlertsSelector = (state: RootState) => own(state).dapps
