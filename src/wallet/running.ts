import type { ChainController } from './chains/ChainController'
import type { startEngine } from './engine'
import type { Payments } from './payments/payments'

export type Engine = ReturnType<typeof startEngine> & {
  payments: Payments
  /** For questions about a chain that need not be the selected one. */
  controllerOf: (chainId: number) => ChainController | undefined
}

let running: Engine | undefined

/** The one engine of this process, for the screens that change something with it. What they show comes from the store. */
export function engine(): Engine {
  if (!running) throw new Error('The wallet has not been started')
  return running
}

export function setEngine(engine: Engine) {
  running = engine
}
