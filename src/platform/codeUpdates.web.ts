import type { CodeUpdates } from './codeUpdates.types'
import { simulator } from './simulator.web'

export const codeUpdates: CodeUpdates = {
  check: async () => simulator.get('codeUpdate'),
  async download(onProgress) {
    for (const share of [0.25, 0.5, 1]) {
      await new Promise((resolve) => setTimeout(resolve, 300))
      if (!simulator.get('online')) throw new Error('There is no connection')
      onProgress(share)
    }
  },
  async restart() {
    simulator.set({ codeUpdate: undefined })
    location.reload()
  },
}
