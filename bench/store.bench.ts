import type { UnknownAction } from '@reduxjs/toolkit'
import type { RootState } from '@/data/state'
import type { AppStore } from '@/store/store'
import { type App, open } from './open.ts'

/** The store of the running app: React keeps it with the tree's outermost components. */
function storeOf() {
  type Fiber = { child: Fiber; memoizedProps?: { store?: AppStore<RootState> } }
  const root: Record<string, any> = document.querySelector('#root')!
  const name = Object.keys(root).find((key) => key.startsWith('__reactContainer'))!
  let fiber: Fiber = root[name].stateNode.current
  while (!fiber.memoizedProps?.store) fiber = fiber.child
  return fiber.memoizedProps.store
}

/** Dispatches actions by the hundred, as the app does while its answers come. */
async function dispatchAll({ dispatch, getState }: AppStore<RootState>, kind: string) {
  const chain = getState().engine.backgroundState.ChainController![1]!
  const actions: Record<string, (index: number) => UnknownAction> = {
    unsaved: () => ({ type: 'COUNT_RPC' }),
    saved: (index) => ({
      type: 'UPDATE_CHAIN_CONTROLLER_STATE',
      payload: { chainId: 1, state: { ...chain, balance: String(index) } },
    }),
  }
  for (let turn = 0; turn < 10; turn++) {
    for (let index = 0; index < 100; index++) {
      const before = getState()
      dispatch(actions[kind]!(index))
      if (getState() === before) throw new Error('The action has changed nothing.')
    }
    await new Promise((resolve) => setTimeout(resolve, 200)) // By then the store is saved.
  }
}

export const rounds = 5

/** What actions cost while the store is full: what they change, what is drawn, and what is saved. */
export async function* measure(app: App) {
  const { page, rest, workMs } = await open(app)
  await rest()
  const store = await page.evaluateHandle(storeOf)
  async function costOf(kind: string) {
    const before = await workMs()
    await store.evaluate(dispatchAll, kind)
    return (await workMs()) - before
  }
  for (;;)
    yield {
      'processor time of 1,000 actions that change nothing saved, ms': await costOf('unsaved'),
      'processor time of 1,000 changes of the wallet, saved ten times, ms': await costOf('saved'),
    }
}
