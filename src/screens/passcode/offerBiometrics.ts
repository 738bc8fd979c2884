import { keychain } from '@/platform/keychain'
import { keyValueStore } from '@/platform/keyValueStore'
import { askInSheet } from '@/ui/sheets/askInSheet'
import { BiometricsSheet } from './BiometricsSheet'

/** Whether the user wants to unlock by face or finger. Who just closes the sheet does not. */
export async function offerBiometrics() {
  // A phone that has refused to keep a passcode is not asked again.
  if (keyValueStore.getString('notSetupKeychain')) return false
  const biometry = await keychain.biometry().catch(() => undefined)
  return biometry !== undefined && (await askInSheet(BiometricsSheet, { biometry })) === true
}
