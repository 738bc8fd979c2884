import { strings } from '@/i18n/strings'
import { analytics } from '@/platform/analytics'
import { WarningRow } from '@/ui/cards/WarningRow'
import { openBackup } from './openBackup'

/** Reminds the user to back up the selected account. A press opens the backup. */
export function BackupReminder({ isHalf }: { isHalf?: boolean }) {
  const open = async () => {
    if (await openBackup()) analytics.event('button_click', { id: 'button-backup-wallet', name: 'Backup wallet' })
  }
  return <WarningRow icon="IconWalletActive" title={strings('main.backup_wallet')} isHalf={isHalf} onPress={() => void open()} />
}
