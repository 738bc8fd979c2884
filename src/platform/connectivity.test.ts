import { expect, test, vi } from 'vitest'

const phone = vi.hoisted(() => ({ addEventListener: vi.fn(), fetch: vi.fn() }))
vi.mock('@react-native-community/netinfo', () => ({ default: phone }))
const { connectivity } = await import('./connectivity.ts')

// An Android that has just started says that it has no connection, whatever it has.
test.each([
  { type: 'unknown', isConnected: false, told: [], isOnline: true },
  { type: 'unknown', isConnected: null, told: [], isOnline: true },
  { type: 'none', isConnected: false, told: [false], isOnline: false },
  { type: 'wifi', isConnected: true, told: [true], isOnline: true },
])('$type, connected $isConnected', async ({ told, isOnline, ...state }) => {
  phone.addEventListener.mockImplementation((listener) => listener(state))
  phone.fetch.mockResolvedValue(state)
  const heard: boolean[] = []
  connectivity.watch((is) => heard.push(is))
  expect(heard).toEqual(told)
  expect(await connectivity.isOnline()).toBe(isOnline)
})
