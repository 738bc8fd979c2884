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

// The first wallet is made when the app is in front, and most phones never leave it before.
test('an app that was started in front hears of that, and of each change', () => {
  const heard: boolean[] = []
  const end = appState.watch((isActive) => heard.push(isActive))
  system.change('background')
  system.change('active')
  end()
  system.change('background')
  expect(heard).toEqual([true, false, true])
})
