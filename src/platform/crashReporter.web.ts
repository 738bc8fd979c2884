import type { CrashReporter } from './crashReporter.types'
import { simulator } from './simulator.web'

const tell = (name: string, data?: object) => void simulator.events.push({ service: 'crashReporter', name, data })

export const crashReporter: CrashReporter = {
  start: ({ environment }) => tell('start', { environment }),
  breadcrumb: (message, category) => tell('breadcrumb', { message, category }),
  message: (message) => tell('message', { message }),
  error(error) {
    tell('error', { message: error.message })
    console.error(error)
  },
}
