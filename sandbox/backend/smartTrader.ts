import { isStable, type CoinSymbol } from '../market.ts'
import { serverTime } from '../world.ts'
import { flowsOf, isIncoming, type Move, movesBetween } from '../world/moves.ts'
import { flowItemOf } from '../world/transactions.ts'
import { type Family, withPictures } from './family.ts'

const DAY_S = 86_400

const about = (token?: string) => (move: Move) => !token || move.token === token
const sumOf = (moves: Move[]) => moves.reduce((sum, { usd }) => sum + usd, 0)

export const smartTrader: Family = {
  get: {
    get_top_active_tokens: (_, world) => {
      const now = serverTime(world)
      const flows = Array.from(flowsOf(movesBetween(now - DAY_S, now).filter(({ kind }) => kind !== 'first')))
      const top = (net: (flow: { bought: number; sold: number }) => number) =>
        flows
          .map(([token, flow]) => ({ token, value: net(flow) }))
          .filter(({ token, value }) => value > 0 && !isStable(token as CoinSymbol))
          .sort((a, b) => b.value - a.value)
          .slice(0, 10)
      return {
        top_bought_tokens: top(({ bought, sold }) => bought - sold),
        top_sold_tokens: top(({ bought, sold }) => sold - bought),
      }
    },

    get_latest_smart_money_flow: ({ token }, world, caller) => {
      const now = serverTime(world)
      const moves = movesBetween(now - DAY_S, now).filter(({ kind, usd }) => kind !== 'first' && usd > 100_000)
      const asked = moves.filter(about(token))
      const total_net_flow = sumOf(asked.filter(isIncoming)) - sumOf(asked.filter((move) => !isIncoming(move)))
      return withPictures({ items: asked.slice(0, 50).map((move) => flowItemOf(move, now)), total_net_flow }, caller)
    },
    get_fresh_money_flow: ({ token }, world, caller) => {
      const now = serverTime(world)
      const asked = movesBetween(now - 2 * DAY_S, now)
        .filter(({ kind }) => kind === 'first')
        .filter(about(token))
      const items = asked.slice(0, 50).map((move) => flowItemOf(move, now))
      return withPictures({ items, price_data: [], volume_data: [], total_value: sumOf(asked) }, caller)
    },
  },
}
