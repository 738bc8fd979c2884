import { asOwner } from '@/screens/lock/asOwner'
import { askInSheet } from '@/ui/sheets/askInSheet'
import { engine } from '@/wallet/running'
import { ActivityDetails } from './ActivityDetails'

/** Shows its owner a transaction, on the chain where it was made. */
export async function showActivity({ id, chainId }: { id: string; chainId: number }) {
  const { keyring } = engine()
  const isThere = await asOwner(async () => {
    const isSelected = keyring.accounts.state.value.selectedChainId === chainId
    if (!isSelected && !(await keyring.switchChain(chainId))) throw new Error('The chain could not be switched')
  })
  if (isThere) void askInSheet(ActivityDetails, { id })
}
