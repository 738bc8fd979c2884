import { isUndefined, omitBy } from 'es-toolkit'
import { nowInSeconds } from '@/config/signClaims'
import type { FilterOption } from '@/config/filterOptions'
import { PLATFORM_URL } from '@/config/hosts'
import type { RouteParams } from '@/config/routes'
import type { GraphDetail, GraphFilter } from '@/data/graph/records'

/** The part of a graph that is shown. Times are Unix seconds. `unitTokenOf` says in which unit amounts are. */
export type GraphView = {
  /** Symbols. Empty for all tokens. */
  tokens: string[]
  /** A chain id. Empty for all chains. */
  chain: string
  /** The code of a row of `timeRanges`. `from` and `to` are the bounds of the custom range. */
  time: number
  from: number
  to: number
  /** The code of a row of `amounts`. `min` and `max` are the bounds of the custom one. */
  amount: number
  min: number
  max: number
}
/** The parts of the view that the user or a link has chosen. The other parts are those of the unfiltered graph. */
export type Choices = Partial<GraphView>

// These codes are defined by the web page that draws the graph. Other pages of the web platform use different codes.
export const ALL = 1
export const CUSTOM_TIME = 8
export const CUSTOM_AMOUNT = 6

/** Days back from now. */
export const timeRanges: FilterOption[] = [
  { labelKey: 'general.all_times', value: 0, type: ALL },
  { labelKey: 'general.last_3_days', value: 3, type: 3 },
  { labelKey: 'general.last_1_week', value: 7, type: 4 },
  { labelKey: 'general.last_2_weeks', value: 14, type: 5 },
  { labelKey: 'general.last_1_month', value: 30, type: 6 },
  { labelKey: 'general.custom', value: -1, type: CUSTOM_TIME },
]
/** The lowest amounts of a transfer. */
export const amounts: FilterOption[] = [
  { labelKey: 'general.all_amounts', value: 0, type: ALL },
  { labelKey: 'general.greater_than_100', value: 100, type: 2 },
  { labelKey: 'general.greater_than_1k', value: 1000, type: 3 },
  { labelKey: 'general.greater_than_10k', value: 10_000, type: 4 },
  { labelKey: 'general.greater_than_100k', value: 100_000, type: 5 },
  { labelKey: 'general.custom', value: -1, type: CUSTOM_AMOUNT },
]
export const optionOf = (options: FilterOption[], code: number) => options.find(({ type }) => type === code) ?? options[0]!
const has = (options: FilterOption[], code: number | undefined) => options.some(({ type }) => type === code)

type Span = Pick<GraphDetail, 'edge_list' | 'update_time'>
/** The time of a graph's first transfer. Without transfers, the time of its last update. */
const firstOf = ({ edge_list, update_time }: Span) =>
  edge_list
    .flatMap(({ tokens }) => Object.values(tokens).flatMap(({ txns }) => txns))
    .reduce((first, { txn_ts }) => (txn_ts && (!first || txn_ts < first) ? txn_ts : first), update_time)

/** The view of a graph without any filter. */
export function wholeOf(graph: Span & Pick<GraphDetail, 'token_list' | 'chain_urls'>): GraphView {
  const [chain = '', ...others] = Object.keys(graph.chain_urls)
  return {
    tokens: graph.token_list,
    chain: others.length ? '' : chain,
    time: ALL,
    from: firstOf(graph),
    to: graph.update_time,
    amount: ALL,
    min: 0,
    max: 100_000,
  }
}

/** The view with the user's choices. A link may still name tokens or chains that the graph no longer has: they are ignored. */
export function viewOf(
  { token_list, chain_urls }: Pick<GraphDetail, 'token_list' | 'chain_urls'>,
  whole: GraphView,
  { tokens = [], chain, ...choices }: Choices,
): GraphView {
  const some = tokens.filter((token) => token_list.includes(token))
  return {
    ...whole,
    ...choices,
    tokens: some.length ? some : whole.tokens,
    chain: chain === '' || (chain && chain in chain_urls) ? chain : whole.chain,
  }
}

/** The token in which a filter counts amounts. Undefined for several tokens: then it counts US dollars. */
export const unitTokenOf = ({ tokens: [only, ...others] }: GraphView) => (others.length ? undefined : only)

/** The time that a view covers. Ranges count back from now, not from the last update. */
export function spanOf({ time, from, to }: GraphView, update_time: number, now = nowInSeconds()) {
  if (time === CUSTOM_TIME) return { startTime: from, endTime: to }
  const days = timeRanges.find(({ type }) => type === time)?.value
  return { startTime: days ? now - days * 86_400 : 0, endTime: update_time }
}

/** The view in the format of the web page that draws the graph. */
export const filterOf = (view: GraphView, update_time: number, now?: number): GraphFilter => ({
  tokens: view.tokens,
  customThresholdMax: view.max,
  customThresholdMin: view.min,
  thresholdOption: view.amount,
  chain: view.chain,
  timeRange: { type: view.time, value: spanOf(view, update_time, now) },
})

const readNumber = (value: string | number | undefined) => {
  const number = value === undefined || value === '' ? NaN : Number(value)
  return Number.isFinite(number) ? number : undefined
}

export function readLinkParams({ tokens, chain, ...params }: RouteParams['VISUALIZER']): Choices {
  const [time, amount] = [readNumber(params.timeRange), readNumber(params.thresholdOption)]
  const choices: Choices = {
    tokens: tokens ? tokens.split(',') : undefined,
    chain: chain ? String(chain) : undefined,
    ...(has(timeRanges, time) && { time, from: readNumber(params.startTime), to: readNumber(params.endTime) }),
    ...(has(amounts, amount) && { amount, min: readNumber(params.min), max: readNumber(params.max) }),
  }
  return omitBy(choices, isUndefined)
}

/** The link that opens the same graph with the same view. Default values are left out. */
export function linkTo(id: string | number, language: string, view?: GraphView, whole?: GraphView) {
  const query: [name: string, value: string | number][] = [['id', id]]
  if (view && whole) {
    if (view.tokens.length && view.tokens.length !== whole.tokens.length) query.push(['tokens', view.tokens.join()])
    if (view.chain !== whole.chain) query.push(['chain', view.chain])
    if (view.time !== ALL) query.push(['timeRange', view.time])
    if (view.time === CUSTOM_TIME) query.push(['startTime', view.from], ['endTime', view.to])
    if (view.amount !== ALL) query.push(['thresholdOption', view.amount])
    if (view.amount === CUSTOM_AMOUNT) query.push(['max', view.max], ['min', view.min])
  }
  return `${PLATFORM_URL}${language}/visualizer?${new URLSearchParams(query.map(([name, value]) => [name, String(value)]))}`
}
