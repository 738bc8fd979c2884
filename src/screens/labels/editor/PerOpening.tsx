import { useRoute } from '@react-navigation/native'
import { Fragment, type ReactNode, useState } from 'react'
import { selectedAccountIdSelector } from '@/data/engine/selectors'
import { useAppSelector } from '@/data/useAppSelector'

/**
 * Mounts a form anew whenever its page is opened or the account changes. Opening a page that is already open only changes its
 * parameters, and the form would keep what was typed for the earlier ones.
 */
export function PerOpening({ children }: { children: ReactNode }) {
  const { params } = useRoute()
  const accountId = useAppSelector(selectedAccountIdSelector)
  const [opening, setOpening] = useState({ params, accountId, count: 0 })
  if (opening.params !== params || opening.accountId !== accountId) {
    setOpening({ params, accountId, count: opening.count + 1 })
  }
  return <Fragment key={opening.count}>{children}</Fragment>
}
