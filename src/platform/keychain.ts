import { NativeModules, Platform } from 'react-native'
import {
  ACCESS_CONTROL,
  ACCESSIBLE,
  BIOMETRY_TYPE,
  ERROR_CODE,
  getGenericPassword,
  getSupportedBiometryType,
  resetGenericPassword,
  setGenericPassword,
  STORAGE_TYPE,
} from 'react-native-keychain'
import { appState } from './appState'
import { device } from './device'
import type { Biometry, Keychain, Prompt } from './keychain.types'

const names: Partial<Record<BIOMETRY_TYPE, Biometry>> = {
  [BIOMETRY_TYPE.FACE_ID]: 'face_id',
  [BIOMETRY_TYPE.OPTIC_ID]: 'face_id',
  [BIOMETRY_TYPE.TOUCH_ID]: 'touch_id',
}

const isAndroid = Platform.OS === 'android'
/**
 * On Android, earlier versions stored the entry under this name, with a key that the phone's PIN unlocks too. Such an entry is
 * only removed, never read.
 */
const olderService = device.applicationId
const service = isAndroid ? `${olderService}.owner` : olderService
const options = (authenticationPrompt: Prompt) => ({
  service,
  authenticationPrompt,
  // The entry becomes unreadable when another face or fingerprint is enrolled.
  accessControl: ACCESS_CONTROL.BIOMETRY_CURRENT_SET,
  accessible: ACCESSIBLE.WHEN_UNLOCKED_THIS_DEVICE_ONLY,
  // Android's default storage would also ask for a fingerprint when an entry is written, which happens at the very first start.
  storage: STORAGE_TYPE.RSA,
})

/** In the background, Android shows no biometric prompt and never answers the call, and all later calls would wait for it. */
function untilInFront() {
  let end = () => {}
  return new Promise<void>((resolve) => {
    end = appState.watch((isActive) => isActive && resolve())
  }).finally(() => end())
}

/**
 * Android's error codes for an entry that can never be read again, because its key was lost: the user has enrolled another
 * fingerprint or removed the screen lock. iOS deletes such an entry itself.
 */
const lostCodes: unknown[] = [ERROR_CODE.AUTH_INVALIDATED, ERROR_CODE.INTERNAL_ERROR]

export const keychain: Keychain = {
  async biometry() {
    const type = await getSupportedBiometryType()
    return type ? (names[type] ?? 'biometrics') : undefined
  },
  async write(user, secret, prompt) {
    if (isAndroid) await NativeModules.OwnerKeys.make(service) // Defined in plugins/OwnerKeys.java.
    if (!(await setGenericPassword(user, secret, options(prompt)))) throw new Error('The keychain refused the entry')
  },
  async read(prompt) {
    await untilInFront()
    const entry = await getGenericPassword(options(prompt)).catch((failure) => {
      if (lostCodes.includes(failure.code)) return false as const
      throw failure
    })
    return entry ? { user: entry.username, secret: entry.password } : undefined
  },
  async remove() {
    await resetGenericPassword({ service })
    if (isAndroid) await resetGenericPassword({ service: olderService })
  },
}
