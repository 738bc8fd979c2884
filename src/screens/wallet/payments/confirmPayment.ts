import { askInSheet, closedByUser } from '@/ui/sheets/askInSheet'
import type { Payment } from '@/wallet/chains/ChainFamily'
import { engine } from '@/wallet/running'
import { PaymentSheet } from './PaymentSheet'

closedByUser(PaymentSheet)

/** Has the user confirm a payment from the selected account, and says whether it is on its way. Fails when the asset has no such amount. */
export async function confirmPayment(payment: Payment) {
  const confirmation = engine().payments.compose(payment)
  await askInSheet(PaymentSheet, { confirmation })
  confirmation.close()
  return confirmation.isSent
}
