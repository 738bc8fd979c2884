import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { engineSelector } from '@/data/engine/selectors'
import { useAppSelector } from '@/data/useAppSelector'
import { confirmPayment } from '@/screens/wallet/payments/confirmPayment'
import { useGoBack } from '@/ui/ownPage'
import type { Payment } from '@/wallet/chains/ChainFamily'

/**
 * Returns a function that asks the user to confirm a payment, and closes the page once it is on its way. A second press meanwhile
 * does nothing. The page also closes when another account or chain is selected, because it shows the previous one.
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
