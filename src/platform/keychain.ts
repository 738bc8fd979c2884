import {
  ACCESS_CONTROL,
  ACCESSIBLE,
  BIOMETRY_TYPE,
  getGenericPassword,
  getSupportedBiometryType,
  resetGenericPassword,
  setGenericPassword,
} from 'react-native-keychain'
import { device } from './device'
import type { Keychain, Prompt } from './keychain.types'

const faces: (BIOMETRY_TYPE | null)[] = [BIOMETRY_TYPE.FACE, BIOMETRY_TYPE.FACE_ID, BIOMETRY_TYPE.OPTIC_ID, BIOMETRY_TYPE.IRIS]

const service = device.applicationId
const options = (authenticationPrompt: Prompt) => ({
  service,
  authenticationPrompt,
  // Enrolling another face or finger makes the entry unreadable.
  accessControl: ACCESS_CONTROL.BIOMETRY_CURRENT_SET,
  accessible: ACCESSIBLE.WHEN_UNLOCKED_THIS_DEVICE_ONLY,
})

export const keychain: Keychain = {
  async biometry() {
    const type = await getSupportedBiometryType()
    if (!type) return undefined
    return faces.includes(type) ? 'face' : 'finger'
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
