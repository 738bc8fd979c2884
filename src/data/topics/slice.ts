import { createReducer } from '@reduxjs/toolkit'
import { union } from 'es-toolkit'
import type { DappAlert, Topics } from './records'
import {
  addDappAlert,
  addTagsAlert,
  addTokenAlert,
  getNotificationSettings,
  removeDappAlert,
  removeTagsAlert,
  removeTokenAlert,
} from './requests'

type UserTopics = { topics: Topics; dapps: DappAlert[] }
/** By user id. */
export type TopicsState = Record<number, UserTopics>

const initialState: TopicsState = {}
const userOf = (state: TopicsState, { userId }: { userId: number }) =>
  (state[userId] ??= { topics: { tokens: [], tags: [] }, dapps: [] })

export const topicsReducer = createReducer(initialState, (on) => {
  on.addCase(getNotificationSettings.success, (state, { payload, meta }) => {
    userOf(state, meta).topics = payload
  })
  on.addCase(addTokenAlert.success, (state, { payload, meta }) => {
    userOf(state, meta).topics.tokens.push(payload)
  })
  on.addCase(removeTokenAlert.success, (state, { payload, meta }) => {
    const { topics } = userOf(state, meta)
    topics.tokens = topics.tokens.filter(({ alert_id }) => alert_id !== payload)
  })
  on.addCase(addDappAlert.success, (state, { payload, meta }) => {
    const user = userOf(state, meta)
    user.dapps = [...user.dapps.filter(({ dapp_id }) => dapp_id !== payload.dapp_id), payload]
  })
  on.addCase(removeDappAlert.success, (state, { payload, meta }) => {
    const user = userOf(state, meta)
    user.dapps = user.dapps.filter(({ dapp_id }) => dapp_id !== payload)
  })
  on.addCase(addTagsAlert.success, (state, { payload, meta }) => {
    const { topics } = userOf(state, meta)
    topics.tags = union(topics.tags, payload)
  })
  on.addCase(removeTagsAlert.success, (state, { payload, meta }) => {
    const { topics } = userOf(state, meta)
    topics.tags = topics.tags.filter((tag) => !payload.includes(tag))
  })
})
