import { EKeyringType } from '@/data/engine/records'
import { DUPLICATED_KEY_ERROR } from './accountList'
import type { Keyring } from './keyring'
import type { OwnershipGate } from './ownership'
import { forgetPasscode, storePasscode } from './passcodeKeychain'

type Engine = { keyring: Keyring; ownership: OwnershipGate }
type Passcodes = { current: string; next: string }

/** Changes the passcode of the vault and of the phone's keychain. If the vault refuses, both keep the current one. */
export async function changePasscode(keyring: Keyring, { current, next }: Passcodes) {
  await forgetPasscode()
  let valid = current
  try {
    await keyring.changePassCode(next, current)
    valid = next
  } finally {
    await storePasscode(valid)
  }
}

type First = { passcode: string; secretPhrase?: string; verifyNow: boolean }

/**
 * Sets the first passcode of a new wallet, after importing the account of `secretPhrase`. Rejects when either fails. Resolves
 * with undefined when the user did not prove that they own the wallet. In both cases the current passcode stays valid.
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

/** Imports the account of a phrase, unless the wallet already has it. */
async function addPhrase(keyring: Keyring, mnemonic: string) {
  const linked = await keyring.importAccount({ keyringType: EKeyringType.MULTI_CHAIN, mnemonic }).catch((refusal: Error) => {
    if (refusal.message !== DUPLICATED_KEY_ERROR) throw refusal
    return undefined
  })
  if (linked) throw new Error('The phrase belongs to accounts that are linked already.')
}
