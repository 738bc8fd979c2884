import { useRoute } from '@react-navigation/native'
import { Fragment, type ReactNode, useState } from 'react'
import { selectedAccountIdSelector } from '@/data/engine/selectors'
import { useAppSelector } from '@/data/useAppSelector'

/**
 * Goes around a form: a page that is open already gets new parameters in place of a second one. What has been typed belongs to
 * what it was opened for, and to the account that opened it.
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
