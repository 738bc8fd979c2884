import { beforeEach, expect, test, vi } from 'vitest'

const phone = vi.hoisted(() => ({ OS: 'android', Version: 28 as number | string }))
const library = vi.hoisted(() => ({ Asset: { create: vi.fn() }, requestPermissionsAsync: vi.fn() }))
vi.mock('react-native', () => ({ Platform: phone, Share: {} }))
vi.mock('expo-media-library', () => library)
vi.mock('expo-image', () => ({}))
vi.mock('expo-image-manipulator', () => ({}))
vi.mock('expo-image-picker', () => ({}))
vi.mock('expo-sharing', () => ({}))
const { photos } = await import('./photos.ts')

beforeEach(() => vi.clearAllMocks())

// The permission to write is never granted on an Android that no longer has it.
test.each([
  { OS: 'android', Version: 29, isSaved: false },
  { OS: 'android', Version: 30, isSaved: true },
  { OS: 'android', Version: 35, isSaved: true },
])('on $OS $Version a picture is saved without a permission: $isSaved', async ({ isSaved, ...system }) => {
  Object.assign(phone, system)
  library.requestPermissionsAsync.mockResolvedValue({ granted: false })
  expect(await photos.save('file:///picture.png')).toBe(isSaved)
  expect(library.Asset.create).toHaveBeenCalledTimes(isSaved ? 1 : 0)
})

test('an iPhone that refuses to save a picture says so', async () => {
  Object.assign(phone, { OS: 'ios', Version: '26.0' })
  library.requestPermissionsAsync.mockResolvedValue({ granted: false })
  await expect(photos.save('file:///picture.png')).rejects.toThrow()
  expect(library.Asset.create).not.toHaveBeenCalled()
})

test('the user is asked about his photos alone, those that he has selected are enough, and on Android not at all', async () => {
  Object.assign(phone, { OS: 'android', Version: 35 })
  expect(await photos.access(true)).toBe('picker')
  expect(library.requestPermissionsAsync).not.toHaveBeenCalled()
  Object.assign(phone, { OS: 'ios', Version: '26.0' })
  library.requestPermissionsAsync.mockResolvedValue({ granted: true, accessPrivileges: 'limited' })
  expect(await photos.access(true)).toBe('granted')
  expect(library.requestPermissionsAsync).toHaveBeenCalledWith(false, ['photo'])
})
