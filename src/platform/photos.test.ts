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

// Newer Android versions never grant the permission to write, because saving a picture no longer needs it.
test.each([
  { OS: 'android', Version: 29, isSaved: false },
  { OS: 'android', Version: 30, isSaved: true },
  { OS: 'android', Version: 35, isSaved: true },
])('saves a picture without a permission on Android API $Version: $isSaved', async ({ isSaved, ...system }) => {
  Object.assign(phone, system)
  library.requestPermissionsAsync.mockResolvedValue({ granted: false })
  expect(await photos.save('file:///picture.png')).toBe(isSaved)
  expect(library.Asset.create).toHaveBeenCalledTimes(isSaved ? 1 : 0)
})

test('throws when iOS does not allow the app to save a picture', async () => {
  Object.assign(phone, { OS: 'ios', Version: '26.0' })
  library.requestPermissionsAsync.mockResolvedValue({ granted: false })
  await expect(photos.save('file:///picture.png')).rejects.toThrow()
  expect(library.Asset.create).not.toHaveBeenCalled()
})

test('iOS asks for access to photos only, and access to selected ones is enough; Android does not ask', async () => {
  Object.assign(phone, { OS: 'android', Version: 35 })
  expect(await photos.access(true)).toBe('picker')
  expect(library.requestPermissionsAsync).not.toHaveBeenCalled()
  Object.assign(phone, { OS: 'ios', Version: '26.0' })
  library.requestPermissionsAsync.mockResolvedValue({ granted: true, accessPrivileges: 'limited' })
  expect(await photos.access(true)).toBe('granted')
  expect(library.requestPermissionsAsync).toHaveBeenCalledWith(false, ['photo'])
})
