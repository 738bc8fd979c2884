export type Prompt = { title: string; subtitle: string; description: string; cancel: string }

/** Android has one name for whatever its phones recognise. */
export type Biometry = 'face_id' | 'touch_id' | 'biometrics'

/** One entry, which only the owner's face or finger releases. Every operation may fail: declined, not set up. */
export type Keychain = {
  /** What the device recognises its owner by; nothing when it has no biometry, or none is set up. */
  biometry: () => Promise<Biometry | undefined>
  write: (user: string, secret: string, prompt: Prompt) => Promise<void>
  /** Waits until the app is in front. Nothing when there is no entry, or the phone will never release it again. */
  read: (prompt: Prompt) => Promise<{ user: string; secret: string } | undefined>
  remove: () => Promise<void>
}
