import {
  allowScreenCaptureAsync,
  disableAppSwitcherProtectionAsync,
  enableAppSwitcherProtectionAsync,
  preventScreenCaptureAsync,
} from 'expo-screen-capture'
import { Platform } from 'react-native'
import { crashReporter } from './crashReporter'
import type { ScreenCapture } from './screenCapture.types'

const isIos = Platform.OS === 'ios' // On Android, `preventScreenCaptureAsync` also hides the app in the app switcher.
/** How many mounted views show secrets. */
let views = 0

function change(...steps: (() => Promise<void>)[]) {
  for (const step of steps) step().catch(crashReporter.error)
}

export const screenCapture: ScreenCapture = {
  prevent() {
    views += 1
    if (views === 1) change(preventScreenCaptureAsync, ...(isIos ? [() => enableAppSwitcherProtectionAsync(1)] : []))
    return () => {
      views -= 1
      if (!views) change(allowScreenCaptureAsync, ...(isIos ? [disableAppSwitcherProtectionAsync] : []))
    }
  },
}
