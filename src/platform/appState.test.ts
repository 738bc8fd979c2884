import { expect, test, vi } from 'vitest'

const system = vi.hoisted(() => {
  const listeners = new Set<(state: string) => void>()
  return {
    currentState: 'active',
    addEventListener(_: 'change', listener: (state: string) => void) {
      listeners.add(listener)
      return { remove: () => listeners.delete(listener) }
    },
    change: (state: string) => listeners.forEach((listener) => listener(state)),
  }
})
vi.mock('react-native', () => ({ AppState: system, BackHandler: {} }))
const { appState } = await import('./appState.ts')

// The app creates the first wallet when `watch` reports that it is active. If only changes were reported, that would not happen
// until the user has left the app and come back.
test('reports the current state at once, and then every change', () => {
  const reported: boolean[] = []
  const end = appState.watch((isActive) => reported.push(isActive))
  system.change('background')
  system.change('active')
  end()
  system.change('background')
  expect(reported).toEqual([true, false, true])
})
