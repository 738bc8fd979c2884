import type { TokenMoves } from '@/data/targets/records'

export type Flow = { symbol: string; amount: number }

/** The amounts that a transaction has brought in and sent out. The same token can be in both lists. */
export function flowsOf(tokens: TokenMoves): { inFlows: Flow[]; outFlows: Flow[] } {
  const flows = (side: 'in_amount' | 'out_amount') =>
    Object.entries(tokens).flatMap(([symbol, moved]) => (moved[side] ? { symbol, amount: moved[side] } : []))
  return { inFlows: flows('in_amount'), outFlows: flows('out_amount') }
}
