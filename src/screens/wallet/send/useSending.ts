import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { engineSelector } from '@/data/engine/selectors'
import { useAppSelector } from '@/data/useAppSelector'
import { confirmPayment } from '@/screens/wallet/payments/confirmPayment'
import { useGoBack } from '@/ui/ownPage'
import type { Payment } from '@/wallet/chains/ChainFamily'

/**
 * Has a payment confirmed, and closes the page once it is on its way. A second press while the user is being asked does nothing. A page
 * that has been left by its account or its chain closes, too: what it shows is not what would leave.
 */
export function useSending() {
  const goBack = useGoBack()
  const { selectedAccountId, selectedChainId } = useAppSelector(engineSelector)
  const selection = `${selectedAccountId} ${selectedChainId}`
  const [first] = useState(selection)
  const close = useEffectEvent(goBack)
  useEffect(() => {
    if (selection !== first) close()
  }, [selection, first])
  const isAsking = useRef(false)
  return async (payment: Payment) => {
    if (isAsking.current) return
    isAsking.current = true
    try {
      if (await confirmPayment(payment)) goBack()
    } finally {
      isAsking.current = false
    }
  }
}
