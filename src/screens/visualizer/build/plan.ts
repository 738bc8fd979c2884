import type { RouteParams } from '@/config/routes'

export type Given = NonNullable<RouteParams['BUILD_VISUALIZER']>
export type Label = NonNullable<Given['labels']>[number]

export const steps = ['address', 'token', 'finish'] as const
export type Step = (typeof steps)[number]

/** What the user has chosen for a graph so far. */
export type Plan = {
  step: Step
  /** The last one added stands first. */
  addresses: string[]
  labels: Record<string, Label>
  /** When an address was first added, in milliseconds. */
  addedAt: Record<string, number>
  /** Whose wallets are still to come. */
  entity?: string
  /** Symbols. */
  tokens: string[]
  /** Those that stand at the top of the list: what is chosen there does not jump away from the finger. */
  topTokens: string[]
  isWhole: boolean
  /** When the graph begins, unless it is about all times. Unix seconds. */
  from_ts?: number
}

const listOf = (text = '') => text.split(',').filter(Boolean)
export const byAddress = (labels: Label[]) => Object.fromEntries(labels.map((label) => [label.address, label]))

/** The plan that the page is opened with, at the first step that has something left to choose. */
export function planFrom({ entity_id, labels = [], from_ts, ...given }: Given): Plan {
  const [addresses, tokens] = [listOf(given.addresses), listOf(given.tokens)]
  const entity = entity_id !== undefined && (tokens.length || !addresses.length) ? String(entity_id) : undefined
  const hasStart = entity !== undefined || addresses.length > 0
  return {
    step: !hasStart ? 'address' : tokens.length ? 'finish' : 'token',
    addresses: entity === undefined ? addresses : [],
    labels: byAddress(labels),
    addedAt: {},
    entity,
    tokens,
    topTokens: tokens,
    isWhole: !from_ts,
    from_ts: from_ts || undefined,
  }
}

export const isSame = (one: string, other: string) => one.toLowerCase() === other.toLowerCase()

export const withAddress = (plan: Plan, address: string, label?: Label): Plan => ({
  ...plan,
  addresses: [address, ...plan.addresses],
  labels: label ? { ...plan.labels, [address]: label } : plan.labels,
  addedAt: { [address]: Date.now(), ...plan.addedAt },
})

export const withoutAddress = (plan: Plan, address: string): Plan => ({
  ...plan,
  addresses: plan.addresses.filter((other) => other !== address),
})
