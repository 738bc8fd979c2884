import { asOwner } from '@/screens/lock/asOwner'
import { askInSheet } from '@/ui/sheets/askInSheet'
import { engine } from '@/wallet/running'

import { NetworkSheet } from '@/screens/wallet/NetworkSheet'
import { SecretSheet } from './SecretSheet'

// The secret goes from the vault into the sheet that shows it, and is gone with that.

/** Shows the selected account's key to its owner. One that has a key for each chain is asked for the chain first. */
export async function exportKey(onlyChainId?: number) {
  const titleKey = 'account.select_network_to_export'
  const chainId = onlyChainId ?? (await askInSheet(NetworkSheet, { titleKey }))?.chain_id
  if (!chainId) return
  const { keyring } = engine()
  await asOwner(async (passcode) => show(await keyring.exportPrivateKey(passcode, chainId), chainId), 'afresh')
}

/** Shows the selected account's phrase to its owner. */
export async function exportPhrase() {
  await asOwner(async (passcode) => show(await engine().keyring.exportMnemonic(passcode)), 'afresh')
}

const show = (secret: string, chainId?: number) => void askInSheet(SecretSheet, { secret, chainId })
