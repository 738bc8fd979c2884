import type { CrashReporter } from './crashReporter.types'
import { simulator } from './simulator.web'

const record = (name: string, data?: object) => void simulator.events.push({ service: 'crashReporter', name, data })

export const crashReporter: CrashReporter = {
  start: ({ environment, tags }) => record('start', { environment, tags }),
  screen: (name) => record('screen', { name }),
  Pressed: ({ children }) => children,
  message: (message) => record('message', { message }),
  error(error) {
    record('error', { message: error.message })
    console.error(error)
  },
}
