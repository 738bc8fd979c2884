import type { OlderStore } from './olderStore.types'

const prefix = 'older:'

export const olderStore: OlderStore = {
  keys: async () => Object.keys(localStorage).flatMap((key) => (key.startsWith(prefix) ? key.slice(prefix.length) : [])),
  get: async (key) => localStorage.getItem(prefix + key),
  set: async (key, text) => localStorage.setItem(prefix + key, text),
  remove: async (key) => localStorage.removeItem(prefix + key),
}
