import { beforeEach, expect, test, vi } from 'vitest'

const phone = vi.hoisted(() => ({ module: null as object | null }))
vi.mock('expo', () => ({ requireOptionalNativeModule: () => phone.module }))
beforeEach(() => vi.resetModules())

const group = 'group.network.vantorel.dev'
const stored = new Map([[`${group} empty`, '']])
const working = {
  reloadAllTimelines() {},
  getItem: async (of: string, key: string) => stored.get(`${of} ${key}`) ?? null,
  setItem: async (of: string, key: string, value: string) => void stored.set(`${of} ${key}`, value),
}
const broken = {
  reloadAllTimelines() {},
  getItem: () => Promise.reject(new Error('No such group')),
  setItem: () => Promise.reject(new Error('No such group')),
}

test.each([
  { what: 'no widget', module: null, isStored: false, read: '-' },
  { what: 'a widget whose storage fails', module: broken, isStored: false, read: '-' },
  { what: 'a widget', module: working, isStored: true, read: '{"price":1}' },
])('on a phone with $what, saving succeeds: $isStored, and reading returns $read', async ({ module, isStored, read }) => {
  phone.module = module
  const { widgets } = await import('./widgets.ts')
  widgets.reload()
  expect(await widgets.setItem('token', { price: 1 })).toBe(isStored)
  expect(await widgets.getItem('token', '-')).toBe(read)
  expect(await widgets.getItem('empty', '-')).toBe('-')
})
