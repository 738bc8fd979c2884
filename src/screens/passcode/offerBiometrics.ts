import { keychain } from '@/platform/keychain'
import { keyValueStore } from '@/platform/keyValueStore'
import { askInSheet } from '@/ui/sheets/askInSheet'
import { BiometricsSheet } from './BiometricsSheet'

/** Asks whether to unlock by face or fingerprint from now on. Closing the sheet means no. */
export async function offerBiometrics() {
  // The phone's keychain could not store the passcode, so unlocking by face or fingerprint would not work.
  if (keyValueStore.getString('notSetupKeychain')) return false
  const biometry = await keychain.biometry().catch(() => undefined)
  return biometry !== undefined && (await askInSheet(BiometricsSheet, { biometry })) === true
}
