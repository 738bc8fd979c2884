import { Chains } from './chains/chains.ts'
import { Relay } from './dapps/relay.ts'
import { newWorld } from './world.ts'

/**
 * A request that the sandbox has received. `path` is the part after /api/ for the back end, `node/<chain id>/<method>` for a chain
 * node, and `relay/<method>` for the relay.
 */
export type Met = { at: number; method: string; path: string; params: unknown; headers: object }

/** Changes the next answers for a path. */
export type Rule = {
  path: string
  method?: string
  /** The number of answers that the rule changes. Without it, the rule applies until it is deleted. */
  times?: number
  /** Milliseconds. */
  delay?: number
  status?: number
  body?: unknown
  /** The request is carried out, but its answer never arrives. */
  drop?: boolean
}

/** What tests can read and change: the requests so far, the rules for answers, and the state of the sandbox. */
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
   * Records the request and returns the rule for its answer. A rule for the exact path comes before one for "*", and a rule with
   * `times` before one without. Of several with `times` the oldest applies, of several without `times` the newest.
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
