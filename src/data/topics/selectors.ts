import { selectedAccountUIDSelector } from '@/data/auth/selectors'
import type { RootState } from '@/data/state'
import type { DappAlert, Topics } from './records'

const noTopics: { topics: Topics; dapps: DappAlert[] } = { topics: { tokens: [], tags: [] }, dapps: [] }
const own = (state: RootState) => state.topics[selectedAccountUIDSelector(state) ?? 0] ?? noTopics

/** What the selected account's user follows. */
export const topicsSelector = (state: RootState) => own(state).topics
export const dappAlertsSelector = (state: RootState) => own(state).dapps
