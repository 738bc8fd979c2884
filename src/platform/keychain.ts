import {
  ACCESS_CONTROL,
  ACCESSIBLE,
  BIOMETRY_TYPE,
  getGenericPassword,
  getSupportedBiometryType,
  resetGenericPassword,
  setGenericPassword,
  STORAGE_TYPE,
} from 'react-native-keychain'
import { device } from './device'
import type { Biometry, Keychain, Prompt } from './keychain.types'

const names: Partial<Record<BIOMETRY_TYPE, Biometry>> = {
  [BIOMETRY_TYPE.FACE_ID]: 'face_id',
  [BIOMETRY_TYPE.OPTIC_ID]: 'face_id',
  [BIOMETRY_TYPE.TOUCH_ID]: 'touch_id',
}

const service = device.applicationId
const options = (authenticationPrompt: Prompt) => ({
  service,
  authenticationPrompt,
  // Enrolling another face or finger makes the entry unreadable.
  accessControl: ACCESS_CONTROL.BIOMETRY_CURRENT_SET,
  accessible: ACCESSIBLE.WHEN_UNLOCKED_THIS_DEVICE_ONLY,
  // Android's usual one also asks for the finger when the entry is written, as it is at the very first start.
  storage: STORAGE_TYPE.RSA,
})

export const keychain: Keychain = {
  async biometry() {
    const type = await getSupportedBiometryType()
    return type ? (names[type] ?? 'biometrics') : undefined
  },
  async write(user, secret, prompt) {
    if (!(await setGenericPassword(user, secret, options(prompt)))) throw new Error('The keychain refused the entry')
  },
  async read(prompt) {
    const entry = await getGenericPassword(options(prompt))
    return entry ? { user: entry.username, secret: entry.password } : undefined
  },
  async remove() {
    await resetGenericPassword({ service })
  },
}
