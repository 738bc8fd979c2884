import type { Store } from '@reduxjs/toolkit'
import { isDev } from '@/config/hosts'
import { currentLanguage } from '@/i18n/language'
import { device } from '@/platform/device'
import { accounts } from './accounts'
import { clearAccessToken } from './auth/actions'
import { authSelector, heldToken, selectedAccount } from './auth/selectors'
import type { RootState } from './state'

/** Says to the back end which app asks, and for whom. A token that has run out is dropped in place of being sent. */
export async function clientHeaders({ getState, dispatch }: Pick<Store<RootState>, 'getState' | 'dispatch'>, owner = '') {
  const state = accounts.stateOf(getState(), owner)
  const token = heldToken(state)
  if (!token && authSelector(state).accessToken) dispatch(clearAccessToken(selectedAccount(state)))
  return {
    'X-Vtr-Client-Version': String(device.buildNumber),
    'X-Vtr-Client-Type': String(device.clientType),
    'X-Vtr-App-Id': isDev ? '0' : '1',
    'X-Vtr-Lang': currentLanguage(),
    'X-Vtr-Access-Token': token,
    'X-Vtr-Client-Id': await device.uniqueId(), // last: the account may change meanwhile
  }
}
