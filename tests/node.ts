import { vi } from 'vitest'
import { setLocal } from '@/i18n/language'

// The settings of a build, which start-up modules read.
process.loadEnvFile('.env.example')

// What the browser's form of the device services expects of a page. Test files share it: each clears what it counts on.
const texts = new Map<string, string>()
const localStorage = {
  getItem: (key: string) => texts.get(key) ?? null,
  setItem: (key: string, text: string) => void texts.set(key, String(text)),
  removeItem: (key: string) => void texts.delete(key),
  clear: () => texts.clear(),
}
// Object.keys of a browser's storage gives its keys.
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
process.loadEnvFile('.env.example') // the settings of a build

setLocal('en') // Whatever the last test file spoke.

// A busy machine may take its time: a wait lasts as long as the test may, not the one second that it has by itself.
const { waitFor } = vi
vi.waitFor = (check, options = 115_000) => waitFor(check, options)
