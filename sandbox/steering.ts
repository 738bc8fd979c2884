import { Chains } from './chains/chains.ts'
import { Relay } from './dapps/relay.ts'
import { newWorld } from './world.ts'

/** A request that the world has met. `path` is what stands behind /api/, `node/<chain id>/<method>` for a chain node, `relay/<method>` for the relay. */
export type Met = { at: number; method: string; path: string; params: unknown; headers: object }

/** How the next answers of a path differ from the ordinary ones. */
export type Rule = {
  path: string
  method?: string
  /** How many answers it is for; until it is deleted when nothing is said. */
  times?: number
  delay?: number
  status?: number
  body?: unknown
  /** The request is taken, and its answer gets lost. */
  drop?: boolean
}

/** What tests look at and change from outside: the requests so far, the rules for answers, and the world itself. */
export class Steering {
  requests: Met[] = []
  rules: Rule[] = []
  world = newWorld()
  chains = new Chains()
  relay = new Relay(this)

  reset() {
    this.requests = []
    this.rules = []
    this.world = newWorld()
    this.chains.reset()
    this.relay.reset()
  }

  /**
   * Notes the request and gives the rule for its answer. A rule for the very path comes before one for "*", one for a
   * number of answers before a lasting one. Of the former the oldest is used up first, of the latter the newest holds.
   */
  meet(request: Omit<Met, 'at'>): Partial<Rule> {
    this.requests.push({ at: Date.now(), ...request })
    const rules = this.rules.filter((rule) => !rule.method || rule.method === request.method)
    for (const path of [request.path, '*']) {
      const fitting = rules.filter((rule) => rule.path === path)
      const counted = fitting.find((rule) => rule.times)
      if (counted?.times) counted.times--
      const rule = counted ?? fitting.findLast((lasting) => lasting.times === undefined)
      if (rule) return rule
    }
    return {}
  }
}
