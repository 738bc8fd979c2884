import type { ScreenCapture } from './screenCapture.types'
import { simulator } from './simulator.web'

/** A browser keeps no page out of pictures. What a phone would do is told in `simulator.events`. */
const tell = (name: string) => void simulator.events.push({ service: 'screenCapture', name })

export const screenCapture: ScreenCapture = {
  prevent() {
    tell('prevented')
    return () => tell('allowed')
  },
}
