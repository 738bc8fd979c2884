import { useCallback, useState } from 'react'
import { AppRoute } from '@/config/routes'
import { selectedAccountIdSelector } from '@/data/engine/selectors'
import { readLink } from '@/data/links/readLink'
import { QuestUserStatus, type UserQuest } from '@/data/user/records'
import { useAppDispatch, useAppSelector } from '@/data/useAppSelector'
import { walletMarkBackup } from '@/data/wallet/requests'
import { accountDataSelector } from '@/data/wallet/selectors'
import { useFront } from '@/store/front'
import { outcomeOf } from '@/store/runner'

/**
 * The back end does not see that a wallet has been backed up: while its quest does not count it, each visit to the page reports
 * it again. Says whether it is just being done.
 */
export function useBackupReport({ deep_link, status }: UserQuest) {
  const dispatch = useAppDispatch()
  const isBackedUp = useAppSelector((state) => accountDataSelector(state)[selectedAccountIdSelector(state)]?.isBackUp)
  const [isReporting, setReporting] = useState(false)
  const isOwed =
    isBackedUp && status === QuestUserStatus.ONGOING && Boolean(deep_link) && readLink(deep_link!).route === AppRoute.BACKUP
  const look = useCallback(
    (isThere: boolean) => {
      if (!isThere || !isOwed) return
      setReporting(true)
      void outcomeOf(dispatch(walletMarkBackup())).then(() => setReporting(false))
    },
    [isOwed, dispatch],
  )
  useFront(look)
  return isReporting
}
