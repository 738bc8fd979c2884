import { lockAsync, OrientationLock } from 'expo-screen-orientation'
import type { Orientation } from './orientation.types'

// A tablet in split view refuses the lock. The app then still rotates with the tablet.
const lock = (to: OrientationLock) => void lockAsync(to).catch(() => {})

export const orientation: Orientation = {
  lockToPortrait: () => lock(OrientationLock.PORTRAIT_UP),
  lockToLandscape: () => lock(OrientationLock.LANDSCAPE),
}
