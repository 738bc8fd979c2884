import { createAction } from '@reduxjs/toolkit'
import type { RpcEntry } from './records'

/** The node of the selected chain; nothing when the back end names none. */
export const connectToRPC = createAction<RpcEntry | undefined>('CONNECT_TO_RPC')
/** The build number of an optional update that the user does not want. */
export const addSkippedUpdateVersion = createAction<number>('ADD_SKIPPED_UPDATE_VERSION')
export const setRemoteConfigData = createAction<Record<string, string | number | boolean>>('SET_REMOTE_CONFIG_DATA')
