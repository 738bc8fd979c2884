import { useRef } from 'react'
import { confirmPayment } from '@/screens/wallet/payments/confirmPayment'
import { useGoBack } from '@/ui/ownPage'
import type { Payment } from '@/wallet/chains/ChainFamily'

/** Has a payment confirmed, and closes the page once it is on its way. A second press while the user is being asked does nothing. */
export function useSending() {
  const goBack = useGoBack()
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
