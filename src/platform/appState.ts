import { AppState as State, BackHandler } from 'react-native'
import type { AppState } from './appState.types'

export const appState: AppState = {
  isActive: () => State.currentState === 'active',
  watch(listener) {
    const watching = State.addEventListener('change', (state) => listener(state === 'active'))
    listener(appState.isActive()) // React Native reports only changes, not the current state.
    return () => watching.remove()
  },
  leave: () => BackHandler.exitApp(),
}
