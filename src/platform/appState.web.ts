import type { AppState } from './appState.types'
import { simulator } from './simulator.web'

// Hiding or closing the page counts as sending the app to the background.
document.addEventListener('visibilitychange', () => simulator.set({ active: !document.hidden }))
addEventListener('pagehide', () => simulator.set({ active: false }))
addEventListener('pageshow', () => simulator.set({ active: true }))

export const appState: AppState = {
  isActive: () => simulator.get('active'),
  watch: (listener) => simulator.watch('active', listener),
  leave: () => simulator.set({ active: false }),
}
