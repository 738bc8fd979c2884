import { mapValues } from 'es-toolkit'
import {
  EVtrAnalyseStatus,
  SEARCH_TARGET_CATEGORY,
  type SuggestedTarget,
  type TargetPnl,
  type TokenBalances,
  type TransactionDetail,
} from '@/data/targets/records'
import { serverTime, type World } from '../world.ts'
import { changeOverDay, isCoin, isStable, nameOfCoin, priceAt, symbols } from '../world/market.ts'
import { HELD_DAYS, holdingsOf, tradesOf } from '../world/holdings.ts'
import { allBetween, isIncoming, type Move, moveByHash, PAST_S } from '../world/moves.ts'
import { namesOf } from '../world/names.ts'
import { type Entity, entities, known } from '../world/people.ts'
import { signalsOf } from '../world/signals.ts'
import { volumesOf } from '../world/series.ts'
import { transactionOf } from '../world/transactions.ts'
import { type Caller, type Domain, type Params, refuse, withPictures } from './domain.ts'
import { labelOf } from './label.ts'

const DAY_S = 86_400
const traded = symbols.filter((symbol) => !isStable(symbol))

const askedEntity = ({ target }: Params, ...asked: [World, Caller]) =>
  [...entities, ...namesOf(...asked).entities].find(({ entity_id }) => String(entity_id) === target) ??
  refuse('error_param', 'There is no such entity')
const addressesOf = ({ parties }: Entity) => parties.map(({ address }) => address)

function balancesOf(addresses: string[], time: number) {
  const token_balances: TokenBalances = {}
  for (const { token, amount } of addresses.flatMap(holdingsOf)) {
    const holding = (token_balances[token] ??= { token, balances: [] })
    holding.balances.push({ amount, amount_usd: Number((amount * priceAt(token, time)).toFixed(2)) })
  }
  return { token_balances }
}

function pnlOf(addresses: string[], time: number): TargetPnl {
  const holdings = addresses.flatMap((address) => holdingsOf(address).map((holding) => ({ address, holding })))
  const days = Array.from({ length: HELD_DAYS }, (_, i) => time - (HELD_DAYS - 1 - i) * DAY_S)
  const worthAt = (day: number) => holdings.reduce((sum, { holding }) => sum + holding.amount * priceAt(holding.token, day), 0)
  const values = days.map((day) => Math.round(worthAt(day)))
  const pnl_token_dict: TargetPnl['pnl_token_dict'] = {}
  for (const { address, holding } of holdings) {
    const trades = tradesOf(address, holding, time)
    const earlier = pnl_token_dict[holding.token]
    pnl_token_dict[holding.token] = earlier ? mapValues(trades, (value, of) => value + earlier[of]) : trades
  }
  const sum = (of: 'realized_profit' | 'unrealized_profit' | 'total_bought_usd') =>
    Object.values(pnl_token_dict).reduce((all, entry) => all + entry[of], 0)
  const [realized_pnl, unrealized_pnl] = [sum('realized_profit'), sum('unrealized_profit')]
  const total_pnl = realized_pnl + unrealized_pnl
  const shift = total_pnl - (values.at(-1)! - values[0]!)
  return {
    total_pnl,
    total_pnl_percentage: (100 * total_pnl) / sum('total_bought_usd'),
    realized_pnl,
    unrealized_pnl,
    pnl_flow_array: days.map((day, i) => [day, Math.round(values[i]! - values[0]! + (shift * i) / (HELD_DAYS - 1))]),
    balance_value_array: days.map((day, i) => [day, values[i]!]),
    pnl_token_dict,
  }
}

/** The transactions of a target, filtered and sorted as the request asks. */
function transactions(isAsked: (move: Move) => boolean, params: Params, world: World, caller: Caller) {
  const { tokens = '', from_ts = '0', min_amount_usd = '0', txn_type = '0', sort_type = '1', item_per_page = '20' } = params
  const now = serverTime(world)
  const wantedTokens = tokens.split(',').filter(Boolean)
  const moves = allBetween(Math.max(Number(from_ts), now - PAST_S), now).filter((move) => {
    const isKind = txn_type === '0' || (txn_type === '2') === Boolean(move.other)
    return (
      isAsked(move) && move.usd >= Number(min_amount_usd) && isKind && (!wantedTokens.length || wantedTokens.includes(move.token))
    )
  })
  const order: Record<string, (a: Move, b: Move) => number> = {
    2: (a, b) => a.time - b.time,
    3: (a, b) => b.usd - a.usd,
    4: (a, b) => a.usd - b.usd,
    5: (a, b) => b.amount - a.amount,
    6: (a, b) => a.amount - b.amount,
  }
  const sorted = order[sort_type] ? moves.sort(order[sort_type]) : moves
  const { withNames } = namesOf(world, caller)
  const transactions = sorted.slice(0, Number(item_per_page)).map((move) => transactionOf(withNames(move)))
  return withPictures({ transactions, total_item: moves.length }, caller)
}
const involves = (addresses: string[]) => {
  const all = new Set(addresses.map((address) => address.toLowerCase()))
  return ({ who, venue }: Move) => all.has(who.address) || all.has(venue.address)
}

function detailOf(world: World, move: Move): TransactionDetail {
  const { tokens, create_ts, txn_type: _, amount_in_usd, ...transaction } = transactionOf(move)
  const { who, venue, token, amount, other, chain_id, txn_hash } = move
  const ends = (from: typeof who, to: typeof who) => ({
    from_address: from.address,
    from_name: from.name,
    from_logo: from.logo,
    to_address: to.address,
    to_name: to.name,
    to_logo: to.logo,
  })
  const [giver, taker] = isIncoming(move) ? [venue, who] : [who, venue]
  const transfers = [
    { ...ends(giver, taker), token, amount, amount_in_usd },
    ...(other ? [{ ...ends(taker, giver), ...other, amount_in_usd }] : []),
  ]
  const story = signalsOf(world).find(({ tags }) => tags.some(({ tag }) => tag === txn_hash))
  return {
    ...transaction,
    txn_ts: create_ts,
    token_actions: [
      {
        action_address: who.address,
        action_address_name: who.name,
        action_address_logo: who.logo,
        action_text: other ? 'swapped' : isIncoming(move) ? 'received' : 'sent',
        tokens,
      },
    ],
    from_transfers: transfers.map(({ from_address: address, from_name: name, from_logo: logo, ...rest }) => {
      return { address, name, logo, token: rest.token, amount: rest.amount, amount_in_usd }
    }),
    to_transfers: transfers.map(({ to_address: address, to_name: name, to_logo: logo, ...rest }) => {
      return { address, name, logo, token: rest.token, amount: rest.amount, amount_in_usd }
    }),
    token_transfers: transfers,
    txn_link: `/_explorer/${chain_id}/tx/${txn_hash}`,
    analyse_data: story && {
      status: EVtrAnalyseStatus.COMPLETED,
      title: story.title,
      link: `vantorel://signal-details/${story.signal_id}`,
    },
  }
}

export const targets: Domain = {
  get: {
    get_onchain_token_price_chart: ({ token = '', days = '1' }, world) => {
      if (!isCoin(token)) return refuse('error_param', 'There is no such token')
      const now = serverTime(world)
      return {
        price_chart_id: symbols.indexOf(token) + 1,
        current_price: priceAt(token, now),
        ...volumesOf(token, Number(days), now),
      }
    },

    get_address_basic_info: ({ address = '' }, world, caller) => {
      if (!/^0x[0-9a-f]{40}$/i.test(address)) refuse('error_param', 'This is no address')
      const { name, logo, kind } = namesOf(world, caller).partyOf(address)
      return withPictures({ address, name, logo_url: logo, address_type: kind }, caller)
    },
    get_entity_basic_info: (params, world, caller) => {
      const { entity_id, name, logo, icon, parties } = askedEntity(params, world, caller)
      const label_wallets = parties.map((party) => labelOf(party))
      return withPictures({ entity_id, name, logo_url: logo, icon, label_wallets }, caller)
    },

    get_address_balances: ({ address = '' }, world) => balancesOf([address.toLowerCase()], serverTime(world)),
    get_multiple_address_balances: ({ addresses = '' }, world) =>
      balancesOf(addresses.toLowerCase().split(',').filter(Boolean), serverTime(world)),
    get_entity_balances: (params, world, caller) =>
      balancesOf(addressesOf(askedEntity(params, world, caller)), serverTime(world)),
    get_pnl_by_address: ({ address = '' }, world) => pnlOf([address.toLowerCase()], serverTime(world)),
    get_pnl_by_entity: (params, world, caller) => pnlOf(addressesOf(askedEntity(params, world, caller)), serverTime(world)),

    get_transactions_by_token: ({ token, ...params }, ...asked) => transactions((move) => move.token === token, params, ...asked),
    get_transactions_by_address: ({ address = '', ...params }, ...asked) => transactions(involves([address]), params, ...asked),
    get_transactions_by_entity: (params, ...asked) =>
      transactions(involves(addressesOf(askedEntity(params, ...asked))), params, ...asked),
    get_transaction_details: ({ txn_hash = '' }, world, caller) => {
      const move = moveByHash(txn_hash, serverTime(world)) ?? refuse('error_param', 'There is no such transaction')
      return withPictures(detailOf(world, namesOf(world, caller).withNames(move)), caller)
    },

    get_suggested_targets: ({ target = '' }, world, caller) => {
      const now = serverTime(world)
      const words = target.trim().toLowerCase()
      const has = (...texts: string[]) => texts.some((text) => text.toLowerCase().includes(words))
      const { TOKEN, ENTITY, LABELLED_ADDRESS } = SEARCH_TARGET_CATEGORY
      const own = namesOf(world, caller)
      const named = own.addresses.filter(({ address }) => !known.has(address))
      const move = /^0x[0-9a-f]{64}$/.test(words) ? moveByHash(words, now) : undefined
      const labelled = [...named, ...Array.from(known.keys(), own.partyOf)].filter(({ name, address }) => has(name, address))
      const isBare = labelled.length === 0 && /^0x[0-9a-f]{40}$/.test(words)
      const matched_list: Partial<SuggestedTarget>[] = [
        ...traded
          .filter((symbol) => has(symbol, nameOfCoin(symbol)))
          .map((symbol) => ({
            category: TOKEN,
            name: symbol,
            logo_url: `/_logos/tokens/${symbol}.png`,
            price: priceAt(symbol, now),
            percent_change_24h: changeOverDay(symbol, now),
          })),
        ...[...own.entities, ...entities]
          .filter(({ name }) => has(name))
          .map(({ entity_id, name, logo, parties }) => {
            return { category: ENTITY, id: entity_id, name, logo_url: logo, count: parties.length }
          }),
        ...labelled
          .slice(0, 20)
          .map(({ name, address, logo }) => ({ category: LABELLED_ADDRESS, name, address, logo_url: logo })),
        ...(isBare ? [{ category: LABELLED_ADDRESS, address: target.trim() }] : []),
        ...(move ? [{ category: 'Transaction', name: '', chain_id: move.chain_id, txn_hash: move.txn_hash }] : []),
      ]
      return withPictures({ matched_list: words ? matched_list : [] }, caller)
    },
  },

  post: {
    request_monitor_token: ({ url }) => {
      if (!url) refuse('error_param', 'The page of the token is missing')
    },
  },
}
