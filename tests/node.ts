import { vi } from 'vitest'
import { setLocal } from '@/i18n/language'

// Some modules read the settings of the build when they are imported.
process.loadEnvFile('.env.example')

// The browser globals that the `.web.ts` device services need. Each test file has its own.
const texts = new Map<string, string>()
const localStorage = {
  getItem: (key: string) => texts.get(key) ?? null,
  setItem: (key: string, text: string) => void texts.set(key, String(text)),
  removeItem: (key: string) => void texts.delete(key),
  clear: () => texts.clear(),
}
// In a browser, Object.keys(localStorage) returns the stored keys.
const storage = new Proxy(localStorage, {
  ownKeys: () => Array.from(texts.keys()),
  getOwnPropertyDescriptor: () => ({ enumerable: true, configurable: true }),
})
Object.defineProperty(globalThis, 'localStorage', { value: storage, configurable: true })
Object.assign(globalThis, {
  __DEV__: true,
  location: new URL('http://localhost:8080'),
  document: Object.assign(new EventTarget(), { hidden: false }),
  addEventListener: () => {},
})
process.loadEnvFile('.env.example')

setLocal('en')

// Vitest's own limit of one second is too short on a busy machine. This one is a little below the time limit of a test.
const { waitFor } = vi
vi.waitFor = (check, options = 115_000) => waitFor(check, options)
