import type { CrashReporter } from './crashReporter.types'
import { simulator } from './simulator.web'

const tell = (name: string, data?: object) => void simulator.events.push({ service: 'crashReporter', name, data })

export const crashReporter: CrashReporter = {
  start: ({ environment, tags }) => tell('start', { environment, tags }),
  screen: (name) => tell('screen', { name }),
  Pressed: ({ children }) => children,
  message: (message) => tell('message', { message }),
  error(error) {
    tell('error', { message: error.message })
    console.error(error)
  },
}
