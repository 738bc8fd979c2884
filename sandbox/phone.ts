import { once } from 'node:events'
import type { AddressInfo } from 'node:net'
import { engineServices } from '@/app/engineServices'
import { keepSignedIn, proveOwnership } from '@/app/signIn'
import { EChainType } from '@/config/domain'
import { clientHeaders } from '@/data/clientHeaders'
import { families } from '@/data/families'
import { startFollowUps } from '@/data/followUps'
import { rootReducer } from '@/data/state'
import { createClient } from '@/store/client'
import { requestRunner } from '@/store/runner'
import { createAppStore } from '@/store/store'
import { startEngine } from '@/wallet/engine'
import { solanaKeyOf, solanaWalletOf } from '@/wallet/chains/solana/solanaWallet'
import { evmKeyOf, evmWalletOf } from '@/wallet/evmWallet'
import { createSandbox } from './server.ts'
import { Steering } from './steering.ts'

/** The app without its views, and a sandbox of its own. For tests of what app and back end do together. */
export async function startPhone() {
  const steering = new Steering()
  const server = createSandbox((_, response) => response.writeHead(404).end(), steering)
  await once(server.listen(0, '127.0.0.1'), 'listening')
  const { port } = server.address() as AddressInfo

  const lines: object[] = []
  const bugs: unknown[] = []
  const send = createClient({
    baseUrl: `http://127.0.0.1:${port}/api`,
    headers: () => clientHeaders(store),
    log: (line) => lines.push(line),
  })
  const report = (bug: unknown) => void bugs.push(bug)
  const store = createAppStore(rootReducer, requestRunner(families, { send, report }))
  startFollowUps(store)
  const controllerOf = () => ({ bindSigner: () => {} })
  const services = engineServices(store, send)
  const engine = startEngine(store, {
    ...services,
    families: {
      [EChainType.EVM]: { keyOf: evmKeyOf, walletOf: evmWalletOf, controllerOf },
      [EChainType.SOLANA]: { keyOf: solanaKeyOf, walletOf: solanaWalletOf, controllerOf },
    },
    reportError: report,
    askPasscode: async () => undefined,
    setBusy: () => {},
    saveAhead: () => {},
  })
  const signOut = keepSignedIn(store, { prove: () => proveOwnership(engine), pushId: async () => 'push-1' })
  return {
    ...engine,
    ...store,
    services,
    steering,
    lines,
    bugs,
    asked: (path: string) => steering.requests.filter((request) => request.path === path),
    stop: () => {
      signOut()
      server.close()
    },
  }
}
