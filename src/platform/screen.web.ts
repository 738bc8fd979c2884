import type { Screen, ScreenSize } from './screen.types'
import { simulator } from './simulator.web'

/** The size of the window. In a large window, it is the size of the phone that public/index.html shows in the middle. */
const read = (): ScreenSize => {
  const isComputer = innerWidth >= 600
  return {
    width: isComputer ? 390 : innerWidth,
    height: isComputer ? Math.min(innerHeight, 844) : innerHeight,
    density: devicePixelRatio,
    isAndroid: false,
    textScale: simulator.get('textScale'),
  }
}
let size = read()
const listeners = new Set<() => void>()
const change = () => {
  size = read()
  for (const listener of Array.from(listeners)) listener()
}
addEventListener('resize', change)
simulator.watch('textScale', change)

export const screen: Screen = {
  get: () => size,
  watch(listener) {
    listeners.add(listener)
    return () => void listeners.delete(listener)
  },
}
