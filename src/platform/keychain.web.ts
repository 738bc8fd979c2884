import type { Keychain } from './keychain.types'
import { simulator } from './simulator.web'

// Kept in memory only, because browser storage is not safe for a secret.
let entry: { user: string; secret: string } | undefined

function check() {
  if (!simulator.get('biometry') || simulator.get('keychain') === 'fails') throw new Error('This phone has no biometry')
}

export const keychain: Keychain = {
  async biometry() {
    const type = simulator.get('biometry')
    return type && ({ FaceID: 'face_id', TouchID: 'touch_id', Fingerprint: 'biometrics', Face: 'biometrics' } as const)[type]
  },
  async write(user, secret) {
    check()
    entry = { user, secret }
  },
  async read() {
    check()
    return entry
  },
  async remove() {
    entry = undefined
  },
}
