import { once } from 'node:events'
import type { AddressInfo } from 'node:net'
import { vi } from 'vitest'
import { assembleApp } from '@/app/assemble'
import { keepSignedIn, proveOwnership } from '@/app/signIn'
import { updateKeyringState } from '@/data/engine/slice'
import { createClient } from '@/store/client'
import { createSandbox } from './server.ts'
import { Steering } from './steering.ts'

/** For tests of the app together with the back end: starts the app without its views, and a sandbox for it. */
export async function startPhone() {
  const steering = new Steering()
  const server = createSandbox((_, response) => response.writeHead(404).end(), steering)
  await once(server.listen(0, '127.0.0.1'), 'listening')
  const { port } = server.address() as AddressInfo
  return startApp({ steering, port, stopSandbox: () => void server.close() })
}

/** `texts` is the content of the phone's key-value store. */
type Start = { steering: Steering; port: number; stopSandbox: () => void; texts?: Map<string, string> }
export type Phone = ReturnType<typeof startApp>

/** Starts the app. To restart it with its saved state, pass what `kill` has returned. */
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
    showsBalances: () => false, // Balances load only when a test asks for them.
    showTransactionError: (message) => void errors.push(message),
    askPasscode,
    asOwner: (...args) => wallet.ownership.run(...args),
  })
  const signOut = keepSignedIn(store, { prove: () => proveOwnership(wallet), pushId: async () => 'push-1' })
  return {
    ...wallet,
    ...store,
    backEnd,
    send,
    askPasscode,
    steering,
    /** The messages that the user saw under "Transaction error". */
    errors,
    lines,
    bugs,
    asked: (path: string) => steering.requests.filter((request) => request.path === path),
    /** Everything that has been saved, as one text. */
    saved: () => Array.from(texts.values()).join(),
    /** Stops the app, and returns what `startApp` needs to start it again. */
    kill: (): Start => {
      const savedTexts = new Map(texts)
      signOut()
      // Without a selected chain, no controller polls its node.
      store.dispatch(updateKeyringState({ selectedChainType: undefined }))
      return { steering, port, stopSandbox, texts: savedTexts }
    },
    stop: () => {
      signOut()
      steering.relay.reset()
      stopSandbox()
    },
  }
}
