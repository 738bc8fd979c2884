import type { AppState } from './appState.types'
import { simulator } from './simulator.web'

// A page that is hidden or closed is an app that leaves the foreground.
document.addEventListener('visibilitychange', () => simulator.set({ active: !document.hidden }))
addEventListener('pagehide', () => simulator.set({ active: false }))
addEventListener('pageshow', () => simulator.set({ active: true }))

export const appState: AppState = {
  isActive: () => simulator.get('active'),
  watch: (listener) => simulator.watch('active', listener),
  leave: () => simulator.set({ active: false }),
}
