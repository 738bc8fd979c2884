import { beforeEach, expect, test, vi } from 'vitest'
import { detectLanguage, rememberLanguage } from './detection'

beforeEach(() => localStorage.clear())

test.each([
  { device: ['pt-BR'], language: 'pt' },
  { device: ['zh-Hant-TW'], language: 'zh' },
  { device: ['fr-FR', 'vi-VN'], language: 'en' }, // The app has no French, and ignores all but the first preference.
  { device: [], language: 'en' },
  { device: ['pt-BR'], fast: 'ko', language: 'ko' }, // An update of the app has moved the user's choice to the newer store.
  { device: ['pt-BR'], fast: 'ko', older: 'ja', language: 'ja' },
])('a device in $device with "$older" and "$fast" stored starts in $language', async ({ device, fast, older, language }) => {
  vi.spyOn(navigator, 'languages', 'get').mockReturnValue(device)
  if (fast) localStorage.setItem('fast:language', fast)
  if (older) await rememberLanguage(older as 'ja')
  expect(await detectLanguage()).toBe(language)
})
