import { EKeyringType } from '@/data/engine/records'
import { DUPLICATED_KEY_ERROR } from './accountList'
import type { Keyring } from './keyring'
import type { OwnershipGate } from './ownership'
import { forgetPasscode, storePasscode } from './passcodeKeychain'

type Engine = { keyring: Keyring; ownership: OwnershipGate }
type Passcodes = { current: string; next: string }

/** Puts all accounts under a new passcode, and tells the phone's keychain. If that fails, the current one holds everywhere. */
export async function changePasscode(keyring: Keyring, { current, next }: Passcodes) {
  await forgetPasscode()
  let held = current
  try {
    await keyring.changePassCode(next, current)
    held = next
  } finally {
    await storePasscode(held)
  }
}

type First = { passcode: string; secretPhrase?: string; verifyNow: boolean }

/**
 * Sets the passcode of a wallet that has just been set up, and adds the account of a phrase. Fails when either cannot be done;
 * nothing when the user did not prove to own the wallet. Then the current passcode still holds.
 */
export async function createPasscode({ keyring, ownership }: Engine, { passcode, secretPhrase, verifyNow }: First) {
  const change = async (current: string) => {
    if (secretPhrase) await addPhrase(keyring, secretPhrase)
    await keyring.changePassCode(passcode, current)
  }
  if (!(await ownership.run(change, 'firstPasscode'))) return undefined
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
