import { createReducer } from '@reduxjs/toolkit'
import { uniqBy } from 'es-toolkit'
import type { OnchainEntity, OnchainLabel } from './records'
import { getPrivateEntities, getPrivateLabel, getSystemEntities, getSystemLabel } from './requests'
import { type Held, nothingHeld } from './selectors'

type Own = { labels: Held<OnchainLabel>; entities: Held<OnchainEntity> }
export type LabelState = {
  systemLabels: Held<OnchainLabel>
  systemEntities: Held<OnchainEntity>
  /** By user id. */
  own: Record<number, Own>
}

const initialState: LabelState = { systemLabels: nothingHeld, systemEntities: nothingHeld, own: {} }
const ownOf = (state: LabelState, { userId }: { userId: number }) =>
  (state.own[userId] ??= { labels: nothingHeld, entities: nothingHeld })

/** What is held stays as it is until the list is fetched anew. */
const grow =
  <Item>(idOf: (item: Item) => number) =>
  (held: Held<Item>, page: Held<Item>, { isRefresh }: { isRefresh: boolean }): Held<Item> =>
    isRefresh ? page : { ...page, items: uniqBy([...held.items, ...page.items], idOf) }
const growLabels = grow<OnchainLabel>(({ label_id }) => label_id)
const growEntities = grow<OnchainEntity>(({ entity_id }) => entity_id)

export const labelReducer = createReducer(initialState, (on) => {
  on.addCase(getSystemLabel.success, (state, { payload, meta }) => {
    state.systemLabels = growLabels(state.systemLabels, payload, meta)
  })
  on.addCase(getSystemEntities.success, (state, { payload, meta }) => {
    state.systemEntities = growEntities(state.systemEntities, payload, meta)
  })
  on.addCase(getPrivateLabel.success, (state, { payload, meta }) => {
    const own = ownOf(state, meta)
    own.labels = growLabels(own.labels, payload, meta)
  })
  on.addCase(getPrivateEntities.success, (state, { payload, meta }) => {
    const own = ownOf(state, meta)
    own.entities = growEntities(own.entities, payload, meta)
  })
})
