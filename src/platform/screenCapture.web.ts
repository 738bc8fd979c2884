import type { ScreenCapture } from './screenCapture.types'
import { simulator } from './simulator.web'

/** A web page cannot prevent screenshots, so `simulator.events` records what a phone would do. */
const record = (name: string) => void simulator.events.push({ service: 'screenCapture', name })

export const screenCapture: ScreenCapture = {
  prevent() {
    record('prevented')
    return () => record('allowed')
  },
}
