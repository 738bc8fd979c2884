import { AppRoute } from '@/config/routes'
import { asOwner } from '@/screens/lock/asOwner'
import { ifStayed } from '@/ui/ifStayed'
import { navigate } from '@/ui/navigation'

/** Shows the selected account's secret phrase, to the owner alone. Says whether it did. */
export const openBackup = () =>
  asOwner(
    ifStayed((passcode: string) => navigate(AppRoute.BACKUP, { passcode })),
    { afresh: true },
  )
