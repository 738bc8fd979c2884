import { OnchainLabelAddressType } from '@/config/domain'
import type { TopHolder, TopTrader } from '@/data/tokens/records'
import { serverTime } from '../world.ts'
import { chance } from '../world/chance.ts'
import { type CoinSymbol, isCoin, isStable, priceAt } from '../world/market.ts'
import { flowsOf, isIncoming, type Move, movesBetween } from '../world/moves.ts'
import { known, traders } from '../world/people.ts'
import { flowItemOf } from '../world/transactions.ts'
import { type Family, refuse, withPictures } from './family.ts'
import { seriesOf } from './targets.ts'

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
      const series = token && isCoin(token) ? seriesOf(token, 7, now) : { price_data: [], volume_data: [] }
      return withPictures({ items, ...series, total_value: sumOf(asked) }, caller)
    },

    get_top_holders: ({ token = '' }, world) => {
      const price = isCoin(token) ? priceAt(token, serverTime(world)) : refuse('error_param', 'There is no such token')
      const items = Array.from(known.values())
        .map(({ address, name, kind }): TopHolder => {
          const usd = Math.round(10 ** (4 + 4.2 * chance('holder', address, token) ** 3))
          const is_smart_contract = kind === OnchainLabelAddressType.DEX
          return { address, name, token, balance: usd / price, balance_in_usd: usd, is_smart_contract }
        })
        .sort((a, b) => b.balance_in_usd - a.balance_in_usd)
      return { items: items.slice(0, 20) }
    },
    get_top_pnl: ({ token = '', limit = '20' }, world, caller) => {
      const now = serverTime(world)
      const price = isCoin(token) ? priceAt(token, now) : refuse('error_param', 'There is no such token')
      const items = traders
        .map(({ address, name, logo }): TopTrader => ({
          address,
          name,
          logo,
          token,
          pnl: Math.round(10 ** (3.5 + 3.2 * chance('pnl', address, token))),
          holding_amount: chance('holds on', address, token) < 0.3 ? 0 : (1e5 * chance('left', address, token)) / price,
          last_txn_time: now - Math.floor(9 * DAY_S * chance('last', address, token)),
        }))
        .sort((a, b) => b.pnl - a.pnl)
      return withPictures({ items: items.slice(0, Number(limit)) }, caller)
    },
    get_cex_volume: ({ token = '', days = '7' }, world) =>
      isCoin(token) ? seriesOf(token, Number(days), serverTime(world)) : refuse('error_param', 'There is no such token'),
    get_dex_volume: ({ token = '', days = '7' }, world) =>
      isCoin(token) ? seriesOf(token, Number(days), serverTime(world)) : refuse('error_param', 'There is no such token'),
  },
}
