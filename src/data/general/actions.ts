import { createAction } from '@reduxjs/toolkit'
import type { RpcEntry } from './records'

/** Sets the node of the selected chain, undefined when the back end has none. */
export const connectToRPC = createAction<RpcEntry | undefined>('CONNECT_TO_RPC')
/** The build number of an optional update that the user has skipped. */
export const addSkippedUpdateVersion = createAction<number>('ADD_SKIPPED_UPDATE_VERSION')
export const setRemoteConfigData = createAction<Record<string, string | number | boolean>>('SET_REMOTE_CONFIG_DATA')
