import '../tests/node.ts' // What the device services of a browser expect of a page.
import type { UnknownAction } from '@reduxjs/toolkit'
import { range } from 'es-toolkit'
import { updateChainState } from '@/data/engine/slice'
import { families } from '@/data/families'
import { startFollowUps } from '@/data/followUps'
import { rootReducer, type RootState, surviving } from '@/data/state'
import { setBalanceLoading } from '@/data/ui/slice'
import { keyValueStore } from '@/platform/keyValueStore'
import { requestRunner } from '@/store/runner'
import { keepSaved } from '@/store/saving'
import { createAppStore } from '@/store/store'
import { startPhone } from '../sandbox/phone.ts'
import { newWorld } from '../sandbox/world.ts'
import { signalsOf } from '../sandbox/world/signals.ts'
import { afterLongUse } from './fullState.ts'

const SIGNALS = 1000

async function fullState() {
  const phone = await startPhone()
  await phone.keyring.createNewVaultAndKeychain('123456')
  phone.stop()
  const state = afterLongUse(phone.getState())
  const written = signalsOf(newWorld())
  const signals = range(SIGNALS).map((index) => structuredClone(written[index % written.length]!))
  return { ...state, onchain: { ...state.signals, latest: { ...state.signals.latest, signals } } }
}

function storeWith(state: RootState, isSaved: boolean) {
  const services = { send: () => Promise.reject(new Error('There is no back end')), report: console.error }
  const store = createAppStore(rootReducer, requestRunner(families, services), state)
  startFollowUps(store)
  if (isSaved) keepSaved(store, keyValueStore, surviving, console.error)
  return store
}

const TURNS = 50

/** Dispatches the same in each of many turns of the event loop. Gives the work of the processor, which other programs don't add to. */
async function costOf({ dispatch }: ReturnType<typeof storeWith>, actions: UnknownAction[]) {
  const start = process.threadCpuUsage()
  for (let turn = 0; turn < TURNS; turn++) {
    for (const action of actions) dispatch(action)
    await new Promise((resolve) => setImmediate(resolve)) // By then the store is saved.
  }
  const { user, system } = process.threadCpuUsage(start)
  return user + system
}

/** The first rounds warm up and do not count. */
async function* ratios(ours: () => Promise<number>, bare: () => Promise<number>) {
  for (let round = -3; round < 31; round++) {
    const share = (await ours()) / (await bare())
    if (round >= 0) yield share
  }
}

async function* unsavedActions() {
  const state = await fullState()
  const [saved, plain] = [storeWith(state, true), storeWith(state, false)]
  const actions = range(300).map((index) => setBalanceLoading(index % 2 === 0))
  yield* ratios(
    () => costOf(saved, actions),
    () => costOf(plain, actions),
  )
}

async function* walletActions() {
  const state = await fullState()
  const store = storeWith(state, true)
  const chain = state.engine.backgroundState.ChainController![1]!
  const actions = range(100).map((index) => updateChainState({ chainId: 1, state: { ...chain, balance: String(index) } }))
  yield* ratios(
    () => costOf(store, actions),
    () => costOf(store, actions.slice(0, 1)),
  )
}

export const measurements = {
  'an action that changes nothing saved, in a full store, against one that is never saved': unsavedActions,
  '100 changes of the wallet in one turn, against one change': walletActions,
}
