import { Dimensions, Platform } from 'react-native'
import type { Screen, ScreenSize } from './screen.types'

const read = (): ScreenSize => {
  const { width, height, scale } = Dimensions.get('screen')
  return { width, height, density: scale, isAndroid: Platform.OS === 'android', textScale: 1 }
}
let size = read()
Dimensions.addEventListener('change', () => void (size = read()))

export const screen: Screen = {
  get: () => size,
  watch(listener) {
    const subscription = Dimensions.addEventListener('change', listener)
    return () => subscription.remove()
  },
}
