import type { GraphCard, GraphDetail } from '@/data/graph/records'
import { serverTime, type World } from '../world.ts'
import { build, drawnBy, type Graph, graphById, graphsOfOthers } from '../world/graphs.ts'
import { holdingsOf } from '../world/holdings.ts'
import { type CoinSymbol, isCoin, priceAt } from '../world/market.ts'
import { PAST_S } from '../world/moves.ts'
import { entities, traders } from '../world/people.ts'
import { drawing } from '../world/stories.ts'
import { pay, type User, userOf } from '../world/users.ts'
import { type Caller, type Domain, numberedPage, type Params, refuse, withPictures } from './domain.ts'
import { pricing } from './general.ts'

const listOf = (text = '') => text.split(',').filter(Boolean)

const cardOf = ({ graph_id, title, thumbnail_url, from_ts, until, tokens, addresses }: Graph): GraphCard => ({
  graph_id,
  title,
  thumbnail_url,
  from_ts,
  update_time: until,
  token_list: tokens,
  address_list: addresses,
})

/** Pairs of a time and a price in US dollars. The times are in milliseconds, or in seconds if `unit` is 1. */
function pricesOf(symbol: string, from: number, to: number, unit = 1000): [number, number][] {
  if (!isCoin(symbol) || to <= from) return []
  const steps = 168
  return Array.from({ length: steps + 1 }, (_, i) => {
    const at = Math.round(from + ((to - from) * i) / steps)
    return [at * unit, priceAt(symbol, at)]
  })
}

function creatorOf(world: World, uid: number): GraphDetail['creator'] {
  const user = world.users.find((other) => other.uid === uid)
  const trader = traders.find(({ label_id }) => label_id === uid)
  return { uid, name: user?.nickname ?? trader?.name ?? '', avatar: user?.avatar_url ?? trader?.logo ?? '' }
}

function detailOf(world: World, graph: Graph, viewer?: User): GraphDetail {
  const { tokens, from_ts, until, uid, description, likes, settings } = graph
  const { status, notes, edges, vertices } = drawnBy(graph, serverTime(world))
  const chains = new Set(
    edges.flatMap((edge) => Object.values(edge.tokens).flatMap(({ txns }) => txns.map((txn) => txn.chain_id))),
  )
  const balancesOf = (address: string) => {
    const holdings = holdingsOf(address)
    return Object.fromEntries(
      tokens.map((symbol) => [symbol, { 1: holdings.find(({ token }) => token === symbol)?.amount ?? 0 }]),
    )
  }
  return {
    ...cardOf(graph),
    description,
    status,
    notes,
    creator: creatorOf(world, uid),
    token_infos: Object.fromEntries(
      tokens.map((symbol) => [symbol, { price: priceAt(symbol as CoinSymbol, until), logo_url: `/_logos/tokens/${symbol}.png` }]),
    ),
    chain_urls: Object.fromEntries(Array.from(chains, (id) => [id, { txn_explorer_url: `/_explorer/${id}/tx/` }])),
    vertex_dict: Object.fromEntries(vertices.map(([address, vertex]) => [address, { ...vertex, balances: balancesOf(address) }])),
    edge_list: edges,
    price_chart_data: Object.fromEntries(
      tokens.map((symbol) => [symbol, pricesOf(symbol, Math.max(from_ts, until - PAST_S), until, 1)]),
    ),
    rate: likes.length,
    liked: viewer && likes.includes(viewer.uid) ? 1 : 0,
    settings,
  }
}

const asked = (world: World, { graph_id }: Params) =>
  graphById(world, graph_id) ?? refuse('error_param', 'There is no such graph')
function askedOwn(world: World, params: Params, caller: Caller) {
  const graph = asked(world, params)
  return graph.uid === userOf(world, caller).uid ? graph : refuse('error_permission', 'The graph belongs to somebody else')
}

/** The addresses, tokens and start time from which to build a graph. */
function readPlan({ addresses, tokens, from_ts = '0' }: Params) {
  const plan = { addresses: listOf(addresses?.toLowerCase()), tokens: listOf(tokens), from_ts: Number(from_ts) }
  if (!plan.addresses.length || !plan.tokens.length) refuse('error_param', 'A graph needs addresses and tokens')
  return plan
}

function add(world: World, user: User, graph: Pick<Graph, 'addresses' | 'tokens' | 'from_ts'> & Partial<Graph>) {
  pay(world, user, 'Graph built', -pricing.visualizer_pricing)
  const now = serverTime(world)
  const graph_id = Math.max(100_000, ...Object.keys(world.graphs).map(Number)) + 1
  const thumbnail_url = drawing('graph', (graph.tokens.find(isCoin) ?? 'ETH') as CoinSymbol, now)
  const fresh = { title: '', description: '', until: now, expanded: [], begun: now, before: 0, thumbnail_url, ...graph }
  return (world.graphs[graph_id] = { ...fresh, graph_id, uid: user.uid, likes: [] })
}

function like(isLiked: boolean) {
  return (params: Params, world: World, caller: Caller) => {
    const { uid } = userOf(world, caller)
    const graph = asked(world, params)
    graph.likes = [...graph.likes.filter((other) => other !== uid), ...(isLiked ? [uid] : [])]
    return { rate: graph.likes.length }
  }
}

export const graph: Domain = {
  get: {
    get_details: (params, world, caller) => {
      const viewer = caller.accessToken ? userOf(world, caller) : undefined
      return withPictures(detailOf(world, asked(world, params), viewer), caller)
    },
    get_graph_list: ({ address, token, entity_id, ...params }, world, caller) => {
      const parties = entities.find((entity) => String(entity.entity_id) === entity_id)?.parties.map((party) => party.address)
      const wanted = address ? [address.toLowerCase()] : parties
      const graphs = graphsOfOthers(world).filter(({ addresses, tokens }) =>
        wanted ? addresses.some((other) => wanted.includes(other)) : tokens.includes(token ?? ''),
      )
      const { items, ...page } = numberedPage(graphs.map(cardOf), params)
      return withPictures({ graphs: items, ...page }, caller)
    },
    get_my_graph_list: (params, world, caller) => {
      const { uid } = userOf(world, caller)
      const own = Object.values(world.graphs).filter((other) => other.uid === uid)
      const { items, ...page } = numberedPage(own.reverse().map(cardOf), params)
      return withPictures({ graphs: items, ...page }, caller)
    },
    get_price_chart_data: ({ token_symbol = '', min_ts = '0', max_ts }, world) => {
      const end = Number(max_ts) || serverTime(world)
      return { chart_data: pricesOf(token_symbol, Math.max(Number(min_ts), end - 90 * 86_400), end) }
    },
  },

  post: {
    init_graph_task: (params, world, caller) => {
      const user = userOf(world, caller)
      return { graph_id: add(world, user, readPlan(params)).graph_id }
    },
    rebuild_graph_task: (params, world, caller) => {
      const own = askedOwn(world, params, caller)
      const plan = readPlan(params)
      const now = serverTime(world)
      return { graph_id: build(own, now, { ...plan, until: now }).graph_id }
    },
    duplicate_graph_task: (params, world, caller) => {
      const { likes: _, thumbnail_url: _url, ...source } = asked(world, params)
      return { new_graph_id: add(world, userOf(world, caller), { ...source, begun: serverTime(world), before: 0 }).graph_id }
    },
    expand_graph_task: (params, world, caller) => {
      const own = askedOwn(world, params, caller)
      const [address] = listOf(params.addresses?.toLowerCase())
      if (!address) return refuse('error_param', 'The address is missing')
      build(own, serverTime(world), { expanded: [...own.expanded, address] })
    },
    set_graph_settings: ({ graph_id, ...fields }, world, caller) => {
      // The app sends each setting as settings[name]=value.
      const settings = Object.entries(fields).map(([key, value]) => [/^settings\[(\w+)\]$/.exec(key)?.[1] ?? key, value])
      askedOwn(world, { graph_id }, caller).settings = Object.fromEntries(settings)
    },
    like_graph: like(true),
    unlike_graph: like(false),
    update_graph_info: ({ title, description, ...params }, world, caller) => {
      const own = askedOwn(world, params, caller)
      Object.assign(own, { title: title ?? own.title, description: description ?? own.description })
    },
  },
}
