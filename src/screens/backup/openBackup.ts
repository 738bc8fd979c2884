import { AppRoute } from '@/config/routes'
import { EKeyringType } from '@/data/engine/records'
import { asOwner } from '@/screens/lock/asOwner'
import { ifStayed } from '@/ui/ifStayed'
import { navigate } from '@/ui/navigation'
import { askInSheet } from '@/ui/sheets/askInSheet'
import { NoticeSheet } from '@/ui/sheets/NoticeSheet'
import { engine } from '@/wallet/running'

/** Shows the selected account's secret phrase, to the owner alone. Says whether it did. */
export async function openBackup() {
  // The account of a private key has no phrase. A link may ask for it nevertheless.
  if (engine().keyring.accounts.state.value.selectedKeyringType === EKeyringType.SINGLE_CHAIN) {
    await askInSheet(NoticeSheet, { title: 'main.backup_wallet', text: 'general.u_can_not_u_this_func' })
    return false
  }
  return asOwner(
    ifStayed((passcode: string) => navigate(AppRoute.BACKUP, { passcode })),
    'afresh',
  )
}
