import type {
  ExchangeOverviewInfo,
  FlowDot,
  FlowInfo,
  GraphDetail,
  GraphFilter,
  GraphGrouping,
  GraphLink,
  GraphTokens,
  GraphTransfer,
} from '@/data/graph/records'

// Calculates what the graph page shows from the graph's transfers: filters, links, totals and profits.

type Filtered = Pick<GraphDetail, 'vertex_dict' | 'edge_list' | 'chain_urls' | 'token_infos'>
type Series = [timeMs: number, usd: number][]

const ALL_TIMES = 1
const CUSTOM_AMOUNT = 6
/** The smallest amount in US dollars, by the filter's `thresholdOption`. */
const thresholds: Record<number, number> = { 2: 100, 3: 1000, 4: 10_000, 5: 100_000 }

function isWanted({ tokens, chain, thresholdOption, customThresholdMin, customThresholdMax, timeRange }: GraphFilter) {
  const { startTime, endTime } = timeRange.value
  const [least, most] =
    thresholdOption === CUSTOM_AMOUNT ? [customThresholdMin, customThresholdMax] : [thresholds[thresholdOption] ?? 0, Infinity]
  // With a single token selected, the filter's amounts are in that token, otherwise in US dollars.
  const sizeOf = ({ amount, amount_usd }: GraphTransfer) => (tokens?.length === 1 ? amount : amount_usd)
  return (transfer: GraphTransfer) =>
    (!chain || chain === String(transfer.chain_id)) &&
    sizeOf(transfer) >= least &&
    sizeOf(transfer) <= most &&
    (timeRange.type === ALL_TIMES || (transfer.txn_ts >= startTime && transfer.txn_ts <= endTime))
}

/** The part of the back end's answer that can be drawn. Drops nodes without a status, and flows whose ends are missing. */
export function drawable(sent: GraphDetail): GraphDetail {
  const partial: Partial<GraphDetail> = sent
  const graph = { ...sent, address_list: partial.address_list ?? [], token_infos: partial.token_infos ?? {} }
  const vertex_dict = Object.fromEntries(Object.entries(graph.vertex_dict).filter(([, vertex]) => vertex?.status))
  const isDrawn = (address: string) => Object.hasOwn(vertex_dict, address)
  const edge_list = graph.edge_list.filter(({ from_address, to_address }) => isDrawn(from_address) && isDrawn(to_address))
  return { ...graph, vertex_dict, edge_list }
}

/** The graph with only the transfers that match the filter. The addresses that it began with always stay. */
export function filterGraph(graph: GraphDetail, filter?: GraphFilter): GraphDetail {
  if (!filter) return graph
  const fits = isWanted(filter)
  const edge_list = graph.edge_list.flatMap((edge) => {
    const tokens: GraphTokens = {}
    for (const [symbol, { txns }] of Object.entries(edge.tokens)) {
      const matching = filter.tokens?.length && !filter.tokens.includes(symbol) ? [] : txns.filter(fits)
      if (matching.length) tokens[symbol] = { txns: matching }
    }
    return Object.keys(tokens).length ? [{ ...edge, tokens }] : []
  })
  const ends = new Set([
    ...graph.address_list,
    ...edge_list.flatMap(({ from_address, to_address }) => [from_address, to_address]),
  ])
  const vertex_dict = Object.fromEntries(Object.entries(graph.vertex_dict).filter(([address]) => ends.has(address)))
  return { ...graph, edge_list, vertex_dict }
}

const transfersOf = ({ tokens }: { tokens: GraphTokens }, token?: string) =>
  token === undefined ? Object.values(tokens).flatMap(({ txns }) => txns) : (tokens[token]?.txns ?? [])
const sumOf = <Item>(items: Item[], valueOf: (item: Item) => number) => items.reduce((sum, item) => sum + valueOf(item), 0)
export const usdOf = (edge: { tokens: GraphTokens }) => sumOf(transfersOf(edge), ({ amount_usd }) => amount_usd)

/** Joins both directions between two addresses into one link. Its id comes from the direction that is listed first. */
export function linksOf({ edge_list }: Filtered) {
  const links = new Map<string, GraphLink>()
  for (const { from_address, to_address, tokens } of edge_list) {
    const back = links.get(`${to_address}-${from_address}`)
    const id = `${from_address}-${to_address}`
    const link = back ?? links.get(id) ?? { id, from_address, to_address, tokens: {}, inflow_usd: 0, outflow_usd: 0 }
    link[back ? 'inflow_usd' : 'outflow_usd'] += usdOf({ tokens })
    for (const [symbol, { txns }] of Object.entries(tokens)) {
      link.tokens[symbol] = { txns: [...(link.tokens[symbol]?.txns ?? []), ...txns] }
    }
    links.set(link.id, link)
  }
  return Array.from(links.values())
}

const HOUR_S = 3600
const spans: Record<GraphGrouping, number> = {
  ONE_MINUTE: 60,
  ONE_HOUR: HOUR_S,
  TWELVE_HOURS: 12 * HOUR_S,
  ONE_DAY: 24 * HOUR_S,
  THREE_DAYS: 72 * HOUR_S,
  ONE_WEEK: 168 * HOUR_S,
}

/** The price at any time, interpolated between the known prices. */
function priceAt(stats: Series, timeMs: number) {
  const next = stats.findIndex(([time]) => time >= timeMs)
  if (next <= 0) return (next ? stats.at(-1) : stats[0])?.[1]
  const [[fromTime, from], [toTime, to]] = [stats[next - 1]!, stats[next]!]
  return from + ((to - from) * (timeMs - fromTime)) / (toTime - fromTime)
}

export type Question = { token?: string; groupBy?: GraphGrouping; stats?: Series }

/** The chart dots and the totals of some transfers. `isIn` tells the incoming transfers from the outgoing ones. */
function flowOf(transfers: GraphTransfer[], isIn: (transfer: GraphTransfer) => boolean, question: Question): FlowInfo {
  const { token = '', groupBy = 'ONE_HOUR', stats = [] } = question
  const span = spans[groupBy] ?? HOUR_S
  const groups = new Map<string, GraphTransfer[]>()
  for (const transfer of transfers) {
    const id = `${token} ${groupBy} ${isIn(transfer) ? 'in' : 'out'} ${Math.floor(transfer.txn_ts / span)}`
    groups.set(id, [...(groups.get(id) ?? []), transfer])
  }
  const transactions = Array.from(groups, ([id, txns]): FlowDot => {
    const amount = sumOf(txns, (txn) => txn.amount)
    const amount_usd = sumOf(txns, (txn) => txn.amount_usd)
    // The average time, weighted by amount, so that the dot of a whole week lies where most of the money moved.
    const timeMs = (1000 * sumOf(txns, (txn) => txn.txn_ts * txn.amount_usd)) / (amount_usd || 1) || txns[0]!.txn_ts * 1000
    return { id, isIn: isIn(txns[0]!), point: [timeMs, priceAt(stats, timeMs) ?? amount_usd / amount], amount, amount_usd, txns }
  }).sort((a, b) => a.point[0] - b.point[0])

  const total = (isWantedIn: boolean) => {
    const dots = transactions.filter((dot) => dot.isIn === isWantedIn)
    const [amount, usd] = [sumOf(dots, (dot) => dot.amount), sumOf(dots, (dot) => dot.amount_usd)]
    return { amount, usd, price: amount && usd / amount }
  }
  const [came, went] = [total(true), total(false)]
  const totalInOut = {
    inflow: came.amount,
    inflow_usd: came.usd,
    inflowAvgPrice: came.price,
    outflow: went.amount,
    outflow_usd: went.usd,
    outflowAvgPrice: went.price,
  }
  return { transactions, totalInOut }
}

export function accountInfo({ edge_list }: Filtered, { address, ...question }: Question & { address?: string }) {
  const own = edge_list.filter(({ from_address, to_address }) => from_address === address || to_address === address)
  const transfers = own.flatMap((edge) => transfersOf(edge, question.token))
  return flowOf(transfers, ({ to_address }) => to_address === address, question)
}

export function edgeInfo(graph: Filtered, { edgeId, ...question }: Question & { edgeId?: string }) {
  const link = linksOf(graph).find(({ id }) => id === edgeId)
  const transfers = link ? transfersOf(link, question.token) : []
  return flowOf(transfers, ({ from_address }) => from_address !== link?.from_address, question)
}

/** The purchases, sales and profit of all the addresses that the graph began with. */
export function exchangeOverview(graph: Filtered & Pick<GraphDetail, 'address_list'>, question: Question): ExchangeOverviewInfo {
  const own = new Set(graph.address_list)
  // Transfers between these addresses are neither purchases nor sales.
  const outside = graph.edge_list.filter(({ from_address, to_address }) => own.has(from_address) !== own.has(to_address))
  const transfers = outside.flatMap((edge) => transfersOf(edge, question.token))
  const info = flowOf(transfers, ({ to_address }) => own.has(to_address), question)
  const { inflow, outflow, inflowAvgPrice, outflowAvgPrice } = info.totalInOut
  const price = graph.token_infos[question.token ?? '']?.price ?? question.stats?.at(-1)?.[1] ?? 0
  const profitOf = (amount: number, at: number) => {
    // The cost of tokens that were there before the first transfer is unknown.
    const isKnown = amount > 0 && inflowAvgPrice > 0
    return isKnown ? { usd: amount * (at - inflowAvgPrice), percent: 100 * (at / inflowAvgPrice - 1) } : { usd: 0, percent: 0 }
  }
  const realized = profitOf(Math.min(inflow, outflow), outflowAvgPrice)
  const unrealized = profitOf(inflow - outflow, price)
  const pnl = {
    realizedPnLUsd: realized.usd,
    realizedROI: realized.percent,
    unrealizedPnLUsd: unrealized.usd,
    unrealizedROI: unrealized.percent,
  }
  return { ...info, pnl }
}
