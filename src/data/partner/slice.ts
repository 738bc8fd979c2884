import { createReducer } from '@reduxjs/toolkit'
import { type PartnerLink, PartnerLinkType } from './records'
import { addPartnerLink, deletePartnerLink, getPartnerLinks, setPartnerLinkSettings } from './requests'

/** By user id: first the unused code, if there is one, then the linked chats. Missing until they have been fetched. */
export type PartnerState = Record<number, PartnerLink[]>

const initialState: PartnerState = {}
const isPending = ({ link_type }: PartnerLink) => link_type === PartnerLinkType.UNKNOWN

export const partnerReducer = createReducer(initialState, (on) => {
  on.addCase(getPartnerLinks.success, (state, { payload, meta }) => {
    state[meta.userId] = [...payload.filter(isPending).slice(0, 1), ...payload.filter((link) => !isPending(link))]
  })
  on.addCase(addPartnerLink.success, (state, { payload, meta }) => {
    const linked = state[meta.userId]?.filter((link) => !isPending(link)) ?? []
    state[meta.userId] = [payload, ...linked]
  })
  on.addCase(setPartnerLinkSettings.success, (state, { payload, meta }) => {
    const links = state[meta.userId]
    if (links) state[meta.userId] = links.map((link) => (link.link_id === payload.link_id ? payload : link))
  })
  on.addCase(deletePartnerLink.success, (state, { payload, meta }) => {
    const links = state[meta.userId]
    if (links) state[meta.userId] = links.filter(({ link_id }) => link_id !== payload)
  })
})
