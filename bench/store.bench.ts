import type { UnknownAction } from '@reduxjs/toolkit'
import type { RootState } from '@/data/state'
import type { AppStore } from '@/store/store'
import { type App, open } from './open.ts'

/** Finds the Redux store of the running app, in the props of one of React's outermost components. */
function storeOf() {
  type Fiber = { child: Fiber; memoizedProps?: { store?: AppStore<RootState> } }
  const root: Record<string, any> = document.querySelector('#root')!
  const name = Object.keys(root).find((key) => key.startsWith('__reactContainer'))!
  let fiber: Fiber = root[name].stateNode.current
  while (!fiber.memoizedProps?.store) fiber = fiber.child
  return fiber.memoizedProps.store
}

/** Dispatches hundreds of actions, as the app does while the back end's answers arrive. */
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
    await new Promise((resolve) => setTimeout(resolve, 200)) // Enough time for the store to be saved.
  }
}

export const rounds = 5

/** Measures what an action costs with a full store, including the renders and the saving that it causes. */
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
