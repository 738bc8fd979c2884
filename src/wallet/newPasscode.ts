import { EKeyringType } from '@/config/domain'
import { DUPLICATED_KEY_ERROR } from './accountList'
import type { Keyring } from './keyring'
import type { OwnershipGate } from './ownership'
import { forgetPasscode, storePasscode } from './passcodeKeychain'

type Engine = { keyring: Keyring; ownership: OwnershipGate }
type Passcodes = { current: string; next: string }

/**
 * Puts all accounts under a new passcode, and tells the phone's keychain. Says whether it did; if not, the current one holds
 * everywhere. Fails, with nothing changed, when the keychain does not let go of the current one.
 */
export async function changePasscode(keyring: Keyring, { current, next }: Passcodes) {
  await forgetPasscode()
  const isChanged = await keyring.changePassCode(next, current)
  await storePasscode(isChanged ? next : current)
  return isChanged
}

type First = { passcode: string; secretPhrase?: string; verifyNow: boolean }

/**
 * Sets the passcode of a wallet that has just been set up, and adds the account of a phrase. Nothing while the current passcode
 * still holds; fails when the phrase cannot be added.
 */
export async function createPasscode({ keyring, ownership }: Engine, { passcode, secretPhrase, verifyNow }: First) {
  let isChanged = false
  const change = async (current: string) => {
    if (secretPhrase) await addPhrase(keyring, secretPhrase)
    isChanged = await keyring.changePassCode(passcode, current)
  }
  await ownership.run(change, { afresh: true, isQuiet: true })
  if (!isChanged) return undefined
  const isReset = await forgetPasscode().then(
    () => true,
    () => false,
  )
  if (isReset) await storePasscode(passcode, verifyNow)
  return { isInKeychain: isReset }
}

/** Adds an account to those that are there, unless it is one of them. */
async function addPhrase(keyring: Keyring, mnemonic: string) {
  const linked = await keyring.importAccount({ keyringType: EKeyringType.MULTI_CHAIN, mnemonic }).catch((refusal: Error) => {
    if (refusal.message !== DUPLICATED_KEY_ERROR) throw refusal
    return undefined
  })
  if (linked) throw new Error('The phrase belongs to accounts that are linked already.')
}
