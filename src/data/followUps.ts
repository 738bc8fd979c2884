import { isAnyOf } from '@reduxjs/toolkit'
import { snakeCase } from 'es-toolkit'
import { EChainType } from '@/config/chainTypes'
import { rememberLanguage } from '@/i18n/detection'
import { currentLanguage, watchLanguage } from '@/i18n/language'
import { speak } from '@/i18n/strings'
import { analytics } from '@/platform/analytics'
import type { AppStore } from '@/store/store'
import { followGeneralRequests } from './general/followUps'
import { changeLanguage, languageSelector, languageSpoken } from './language/slice'
import { followAlertRequests } from './alerts/followUps'
import type { RootState } from './state'
import { hideToast, showOutcome, showToastMessage, tellOutcome } from './toast/slice'
import { countRpc } from './ui/slice'
import { followTopicRequests } from './topics/followUps'
import { followUserRequests } from './user/followUps'

/** The member of a code table that has this value, such as "EVM" for 1. */
const nameOf = (codes: Record<string, unknown>, value: unknown) => Object.keys(codes).find((name) => codes[name] === value)

const showsToast = isAnyOf(showToastMessage, showOutcome)
/** Two outcomes within a moment are both read, one after the other. */
const READING_MS = 1000

/** What the app does by itself when it sees an action. */
export function startFollowUps(store: AppStore<RootState>) {
  const { followUps } = store
  followGeneralRequests(store)
  followUserRequests(store)
  followAlertRequests(store)
  followTopicRequests(store)
  // In the same turn: views forget what they have drawn and ask in the new language, and would else do so twice.
  watchLanguage(() => store.dispatch(languageSpoken(currentLanguage())))
  followUps.startListening({
    actionCreator: changeLanguage,
    effect: async ({ payload }, api) => {
      await speak(payload)
      // It may be spoken already while what was saved says something else: then nobody could choose that.
      if (languageSelector(api.getState()) !== currentLanguage()) api.dispatch(languageSpoken(currentLanguage()))
      await rememberLanguage(currentLanguage())
    },
  })
  followUps.startListening({
    actionCreator: countRpc,
    effect: ({ payload: { name, chainType } }, api) =>
      analytics.event('rpc_count', {
        id: snakeCase(name),
        name,
        countRpc: api.getState().ui.countRpc,
        chainType: nameOf(EChainType, chainType) ?? '',
      }),
  })
  /** The first one is being read, the others wait for their turn. */
  const outcomes: ReturnType<typeof tellOutcome>['payload'][] = []
  followUps.startListening({
    actionCreator: tellOutcome,
    effect: async ({ payload }, api) => {
      if (outcomes.push(payload) > 1) return
      for (; outcomes[0]; outcomes.shift()) {
        const { visibility, message } = api.getState().toast
        api.dispatch(showOutcome(outcomes[0]))
        if (!visibility || message !== outcomes[0].message) await api.delay(READING_MS)
      }
    },
  })
  followUps.startListening({
    matcher: showsToast,
    effect: async (action, api) => {
      const { duration = 4000 } = action.payload
      if (showToastMessage.match(action) && api.getOriginalState().toast.visibility) return // It was dropped.
      api.cancelActiveListeners() // The last toast has gone early: its time would end this one.
      await api.delay(duration)
      api.dispatch(hideToast())
    },
  })
}
