import type { Store } from '@reduxjs/toolkit'
import { isDev } from '@/config/hosts'
import { currentLanguage } from '@/i18n/language'
import { device } from '@/platform/device'
import { accounts } from './accounts'
import { clearAccessToken } from './auth/actions'
import { authSelector, validToken, selectedAccount } from './auth/selectors'
import type { RootState } from './state'

/** Tells the back end which app and which user a request comes from. An expired token is cleared and not sent. */
export async function clientHeaders({ getState, dispatch }: Pick<Store<RootState>, 'getState' | 'dispatch'>, owner = '') {
  const state = accounts.stateOf(getState(), owner)
  const token = validToken(state)
  if (!token && authSelector(state).accessToken) dispatch(clearAccessToken(selectedAccount(state)))
  return {
    'X-Vtr-Client-Version': String(device.buildNumber),
    'X-Vtr-Client-Type': String(device.clientType),
    'X-Vtr-App-Id': isDev ? '0' : '1',
    'X-Vtr-Lang': currentLanguage(),
    'X-Vtr-Access-Token': token,
    'X-Vtr-Client-Id': await device.uniqueId(), // Awaited last, so that all other headers are from the same moment.
  }
}
