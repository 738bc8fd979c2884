import { useEffect, useState } from 'react'
import { AppRoute } from '@/config/routes'
import { selectedAccountIdSelector } from '@/data/engine/selectors'
import { readLink } from '@/data/links/readLink'
import { QuestUserStatus, type UserQuest } from '@/data/user/records'
import { useAppDispatch, useAppSelector } from '@/data/useAppSelector'
import { walletMarkBackup } from '@/data/wallet/requests'
import { accountDataSelector } from '@/data/wallet/selectors'
import { useVisits } from '@/screens/points/useVisits'
import { endOf } from '@/store/runner'

/**
 * The back end cannot see that a wallet has been backed up. So while the quest is open, each visit to the page reports the backup
 * again. Returns whether a report is on its way.
 */
export function useBackupReport({ deep_link, status }: UserQuest) {
  const dispatch = useAppDispatch()
  const isBackedUp = useAppSelector((state) => accountDataSelector(state)[selectedAccountIdSelector(state)]?.isBackUp)
  const visits = useVisits()
  const [reportedIn, setReportedIn] = useState(0)
  const isOwed =
    isBackedUp && status === QuestUserStatus.ONGOING && Boolean(deep_link) && readLink(deep_link!).route === AppRoute.BACKUP
  useEffect(() => {
    if (visits && isOwed) void endOf(dispatch(walletMarkBackup())).then(() => setReportedIn(visits))
  }, [visits, isOwed, dispatch])
  return isOwed && visits > reportedIn
}
