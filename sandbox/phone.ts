import { once } from 'node:events'
import type { AddressInfo } from 'node:net'
import { vi } from 'vitest'
import { engineServices } from '@/app/engineServices'
import { keepSignedIn, proveOwnership } from '@/app/signIn'
import { sendSignedIn } from '@/data/auth/sendSignedIn'
import { clientHeaders } from '@/data/clientHeaders'
import { updateKeyringState } from '@/data/engine/slice'
import { families } from '@/data/families'
import { startFollowUps } from '@/data/followUps'
import { rootReducer, type RootState, surviving } from '@/data/state'
import { balancesSettled } from '@/data/ui/slice'
import { createClient } from '@/store/client'
import { requestRunner } from '@/store/runner'
import { keepSaved, readSaved, type TextStore } from '@/store/saving'
import { createAppStore } from '@/store/store'
import { assembleWallet } from '@/wallet/assemble'
import { createSandbox } from './server.ts'
import { Steering } from './steering.ts'

/** The app without its views, and a sandbox of its own. For tests of what app and back end do together. */
export async function startPhone() {
  const steering = new Steering()
  const server = createSandbox((_, response) => response.writeHead(404).end(), steering)
  await once(server.listen(0, '127.0.0.1'), 'listening')
  const { port } = server.address() as AddressInfo
  return startApp({ steering, port, stopSandbox: () => void server.close() })
}

/** `texts` is what the phone's fast store holds. */
type Start = { steering: Steering; port: number; stopSandbox: () => void; texts?: Map<string, string> }
export type Phone = ReturnType<typeof startApp>

/** Starts the app with what was saved when it was killed. */
export function startApp({ steering, port, stopSandbox, texts = new Map() }: Start) {
  const lines: object[] = []
  const bugs: unknown[] = []
  const client = createClient({
    baseUrl: `http://127.0.0.1:${port}/api`,
    headers: (owner) => clientHeaders(store, owner),
    log: (line) => lines.push(line),
  })
  const send = sendSignedIn(client, () => store)
  const report = (bug: unknown) => void bugs.push(bug)
  const storage: TextStore = { getString: (key) => texts.get(key), set: (key, text) => void texts.set(key, text) }
  const saved = readSaved<RootState>(
    storage,
    surviving,
    (state) => state,
    () => report(new Error('damaged')),
  )
  const store = createAppStore(rootReducer, requestRunner(families, { send, report }), saved)
  const { saveAhead } = keepSaved(store, storage, surviving, report)
  startFollowUps(store)
  const services = engineServices(store, send)
  const askPasscode = vi.fn(async (): Promise<string | undefined> => undefined)
  const errors: string[] = []
  const engine = assembleWallet(store, services, {
    showsBalances: () => false, // Tests ask for them.
    balancesSettled: (settled) => store.dispatch(balancesSettled(settled)),
    countNodeCall: () => {},
    reportNode: () => {},
    reportError: report,
    showTransactionError: (message) => void errors.push(message),
    askPasscode,
    asOwner: (...given) => engine.ownership.run(...given),
    setBusy: () => {},
    saveAhead,
  })
  const signOut = keepSignedIn(store, { prove: () => proveOwnership(engine), pushId: async () => 'push-1' })
  return {
    ...engine,
    ...store,
    services,
    send,
    askPasscode,
    steering,
    /** What the user was told under "Transaction error". */
    errors,
    lines,
    bugs,
    asked: (path: string) => steering.requests.filter((request) => request.path === path),
    /** What `startApp` needs to start it again. */
    kill: (): Start => {
      const left = new Map(texts)
      signOut()
      store.dispatch(updateKeyringState({ selectedChainType: undefined })) // Without an account its chains rest.
      return { steering, port, stopSandbox, texts: left }
    },
    stop: () => {
      signOut()
      steering.relay.reset()
      stopSandbox()
    },
  }
}
