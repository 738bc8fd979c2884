import { askInSheet } from '@/ui/sheets/askInSheet'
import { engine } from '@/wallet/running'
import type { Asking } from '@/walletconnect/requests'
import { ConnectSheet } from './ConnectSheet'
import { DappPaymentSheet } from './DappPaymentSheet'
import { MessageSheet } from './MessageSheet'
import { SwitchChainSheet } from './SwitchChainSheet'

/** The questions of dapps, each on a sheet of its own. Closing it refuses. */
export const askUser: Asking = {
  connect: async (site, chainId, signal) => Boolean(await askInSheet(ConnectSheet, { site, chainId, signal })),
  switchChain: async (site, chainId, signal) => Boolean(await askInSheet(SwitchChainSheet, { site, chainId, signal })),
  async sign(site, { text, isCode, typed, chainId }, signal, budget) {
    const described = typed ? await engine().payments.describeMessage(typed, chainId, budget) : { approvals: [] }
    return Boolean(await askInSheet(MessageSheet, { site, text, isCode, domain: typed?.domain, ...described, chainId, signal }))
  },
  async pay(site, transaction, signal, budget) {
    const confirmation = await engine().payments.request(transaction, budget)
    await askInSheet(DappPaymentSheet, { site, confirmation, chainId: transaction.chainId, signal })
    confirmation.close()
    return confirmation.isSent
  },
}
