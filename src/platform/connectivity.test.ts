import { expect, test, vi } from 'vitest'

const phone = vi.hoisted(() => ({ addEventListener: vi.fn(), fetch: vi.fn() }))
vi.mock('@react-native-community/netinfo', () => ({ default: phone }))
const { connectivity } = await import('./connectivity.ts')

// Android reports "unknown" and "not connected" until it has checked the network, even when the phone is online.
test.each([
  { type: 'unknown', isConnected: false, reported: [], isOnline: true },
  { type: 'unknown', isConnected: null, reported: [], isOnline: true },
  { type: 'none', isConnected: false, reported: [false], isOnline: false },
  { type: 'wifi', isConnected: true, reported: [true], isOnline: true },
])('with type $type and isConnected $isConnected, isOnline is $isOnline', async ({ reported, isOnline, ...state }) => {
  phone.addEventListener.mockImplementation((listener) => listener(state))
  phone.fetch.mockResolvedValue(state)
  const calls: boolean[] = []
  connectivity.watch((is) => calls.push(is))
  expect(calls).toEqual(reported)
  expect(await connectivity.isOnline()).toBe(isOnline)
})
