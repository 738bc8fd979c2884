import { useEffect } from 'react'
import { useStore } from 'react-redux'
import { selectedAccountIdSelector } from '@/data/engine/selectors'
import type { RootState } from '@/data/state'
import { accountDataSelector } from '@/data/wallet/selectors'
import { totalWorthSelector } from '@/screens/wallet/holdings'
import { askInSheet } from '@/ui/sheets/askInSheet'
import { BackupWarning } from './BackupWarning'

/** Once per start: whoever has something to lose, and no copy of the secret phrase, is asked to make one. */
export function useBackupWarning() {
  const store = useStore<RootState>()
  useEffect(() => {
    const decide = () => {
      const state = store.getState()
      const isBackedUp = accountDataSelector(state)[selectedAccountIdSelector(state)]?.isBackUp
      if (!isBackedUp && totalWorthSelector(state).sum) void askInSheet(BackupWarning)
    }
    const waiting = requestIdleCallback(decide, { timeout: 1000 })
    return () => cancelIdleCallback(waiting)
  }, [store])
}
