import type { Connectivity } from './connectivity.types'
import { simulator } from './simulator.web'

export const connectivity: Connectivity = {
  watch: (listener) => simulator.watch('online', listener),
  isOnline: async () => simulator.get('online'),
}
