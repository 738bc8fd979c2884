import { once } from 'node:events'
import type { AddressInfo } from 'node:net'
import { vi } from 'vitest'
import { assembleApp } from '@/app/assemble'
import { keepSignedIn, proveOwnership } from '@/app/signIn'
import { updateKeyringState } from '@/data/engine/slice'
import { createClient } from '@/store/client'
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
  const reportError = (bug: unknown) => void bugs.push(bug)
  const askPasscode = vi.fn(async (): Promise<string | undefined> => undefined)
  const errors: string[] = []
  const { store, wallet, backEnd, send } = assembleApp({
    storage: { getString: (key) => texts.get(key), set: (key, text) => void texts.set(key, text) },
    connect: (headers) =>
      createClient({ baseUrl: `http://127.0.0.1:${port}/api`, headers, log: (line) => void lines.push(line) }),
    isAway: () => false,
    reportError,
    tellDamaged: () => reportError(new Error('damaged')),
    tellFull: reportError,
    showsBalances: () => false, // Tests ask for them.
    showTransactionError: (message) => void errors.push(message),
    askPasscode,
    asOwner: (...given) => wallet.ownership.run(...given),
  })
  const signOut = keepSignedIn(store, { prove: () => proveOwnership(wallet), pushId: async () => 'push-1' })
  return {
    ...wallet,
    ...store,
    backEnd,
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
