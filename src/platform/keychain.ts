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
/** Entries of this name once had a key that the phone's PIN opens too. Nobody reads them any more. */
const olderService = device.applicationId
const service = isAndroid ? `${olderService}.owner` : olderService
const options = (authenticationPrompt: Prompt) => ({
  service,
  authenticationPrompt,
  // The entry is lost when another face or finger is enrolled.
  accessControl: ACCESS_CONTROL.BIOMETRY_CURRENT_SET,
  accessible: ACCESSIBLE.WHEN_UNLOCKED_THIS_DEVICE_ONLY,
  // Android's usual one also asks for the finger when the entry is written, as it is at the very first start.
  storage: STORAGE_TYPE.RSA,
})

/** Android shows nobody a prompt while the app is away. It does not say so either: all that came later would wait for that one. */
function inFront() {
  let end = () => {}
  return new Promise<void>((resolve) => {
    end = appState.watch((isActive) => isActive && resolve())
  }).finally(() => end())
}

/** What Android says of an entry whose key went with the screen lock. An iPhone has no such entry any more. */
const lost: unknown[] = [ERROR_CODE.AUTH_INVALIDATED, ERROR_CODE.INTERNAL_ERROR]

export const keychain: Keychain = {
  async biometry() {
    const type = await getSupportedBiometryType()
    return type ? (names[type] ?? 'biometrics') : undefined
  },
  async write(user, secret, prompt) {
    if (isAndroid) await NativeModules.OwnerKeys.make(service) // Of plugins/OwnerKeys.java.
    if (!(await setGenericPassword(user, secret, options(prompt)))) throw new Error('The keychain refused the entry')
  },
  async read(prompt) {
    await inFront()
    const entry = await getGenericPassword(options(prompt)).catch((failure) => {
      if (lost.includes(failure.code)) return false as const
      throw failure
    })
    return entry ? { user: entry.username, secret: entry.password } : undefined
  },
  async remove() {
    await resetGenericPassword({ service })
    if (isAndroid) await resetGenericPassword({ service: olderService })
  },
}
