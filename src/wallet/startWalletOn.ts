import { expect, vi } from 'vitest'
import type { LinkedAccount } from '@/data/auth/records'
import { type RootState, rootReducer, surviving } from '@/data/state'
import { keepSaved, readSaved, type TextStore } from '@/store/saving'
import { createAppStore } from '@/store/store'
import { solanaKeyOf, solanaWalletOf } from './chains/solana/solanaWallet'
import type { Signer } from './contract'
import { startEngine } from './engine'
import { evmKeyOf, evmWalletOf } from './evmWallet'

/** A chain whose controller shows the address for which it would sign. */
const aChain = () => {
  const controller = {
    signsFor: undefined as string | undefined,
    bindSigner: (signer?: Signer) => void (controller.signsFor = signer?.getAddress()),
  }
  return () => controller
}

/** For tests: the app's start, as far as the wallet goes, on a phone that has this in its fast store. */
export function startWalletOn(storage: TextStore) {
  const saved = readSaved<RootState>(storage, surviving, (state) => state, expect.unreachable)
  const store = createAppStore(rootReducer, () => (next) => next, saved)
  const { saveAhead } = keepSaved(store, storage, surviving, () => {}) // What matters is saved ahead, also on a full phone.
  const world = {
    serverTime: vi.fn(async () => Math.floor(Date.now() / 1000)),
    linkChain: vi.fn(async () => true),
    linkedAccounts: vi.fn(async (): Promise<LinkedAccount[] | undefined> => []),
    families: {
      1: { keyOf: evmKeyOf, walletOf: evmWalletOf, controllerOf: aChain() },
      2: { keyOf: solanaKeyOf, walletOf: solanaWalletOf, controllerOf: aChain() },
    },
    reportError: vi.fn((error: unknown) => expect.unreachable(String(error))),
    askPasscode: vi.fn(async (): Promise<string | undefined> => undefined),
    setBusy: () => {},
    saveAhead,
  }
  const state = () => store.getState()
  return { ...startEngine(store, world), store, state, world }
}
