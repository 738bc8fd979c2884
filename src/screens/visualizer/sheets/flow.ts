import { useEffect, useMemo, useState } from 'react'
import type {
  ExchangeOverviewInfo,
  FlowDot,
  GraphDetail,
  GraphEdge,
  GraphGrouping,
  GraphLink,
  GraphTokens,
  GraphTransfer,
} from '@/data/graph/records'
import { getPriceChartData } from '@/data/graph/requests'
import { useAnswer } from '@/store/useRequest'
import { useGraphPage, useGraphView, useOwnPage } from '@/screens/visualizer/graphPage'
import type { Series } from '@/screens/visualizer/GraphTalk'
import { spanOf } from '@/screens/visualizer/view'

// What came and went at an address, between two, or at the whole graph: asked of the page that draws it.

export type Subject = { kind: 'node' | 'edge' | 'graph'; id: string }

const none: Series = []
/** Series come in seconds or in milliseconds. */
const inMs = (pairs: Series): Series => pairs.map(([time, usd]) => [time < 1e11 ? time * 1000 : time, usd])

/** The prices of a token over the time that is to be seen. Until they are there, those that came with the graph stand in. */
function usePrices(token: string) {
  const own = useGraphPage((state) => state.graph?.price_chart_data[token]) ?? none
  const end = useGraphPage((state) => state.graph?.update_time) ?? 0
  const view = useGraphView()
  const asked = useMemo(() => {
    const { startTime = 0, endTime = 0 } = view ? spanOf(view, end) : {}
    // From the full hour on: a range that counts back from now stays the same question while the graph grows.
    return { token_symbol: startTime ? token : '', min_ts: startTime - (startTime % 3600), max_ts: endTime }
  }, [view, end, token])
  const { record } = useAnswer(getPriceChartData, asked)
  return useMemo(() => inMs(record?.length ? record : own), [record, own])
}

/** How the dots are drawn. */
export type DotSettings = {
  isShowInflow: boolean
  isShowOutflow: boolean
  isShowDotLabel: boolean
  groupBy: GraphGrouping
  /** One by one, whatever the two switches say. */
  hidden: string[]
  shown: string[]
}
const usual: DotSettings = {
  isShowInflow: true,
  isShowOutflow: true,
  isShowDotLabel: true,
  groupBy: 'ONE_HOUR',
  hidden: [],
  shown: [],
}

export const isHidden = ({ id, isIn }: FlowDot, { hidden, shown, isShowInflow, isShowOutflow }: DotSettings) =>
  hidden.includes(id) || (!(isIn ? isShowInflow : isShowOutflow) && !shown.includes(id))

/** Hides a dot that is shown, and the other way round. */
export function toggleDot(dot: FlowDot, settings: DotSettings): DotSettings {
  const without = (ids: string[]) => ids.filter((id) => id !== dot.id)
  return isHidden(dot, settings)
    ? { ...settings, hidden: without(settings.hidden), shown: [...settings.shown, dot.id] }
    : { ...settings, hidden: [...settings.hidden, dot.id], shown: without(settings.shown) }
}

const DAY_MS = 86_400_000
/** The longer the time, the more transfers make one dot. */
function groupingOf(stats: Series): GraphGrouping {
  const spanMs = (stats.at(-1)?.[0] ?? 0) - (stats[0]?.[0] ?? 0)
  return spanMs >= 14 * DAY_MS ? 'ONE_DAY' : spanMs >= 7 * DAY_MS ? 'ONE_HOUR' : 'ONE_MINUTE'
}

const questions = { node: 'ACCOUNT_INFO', edge: 'EDGE_INFO', graph: 'EXCHANGE_OVERVIEW_INFO' } as const
/** Without an answer by then, the prices are drawn alone. */
const PATIENCE_MS = 2000
const nothing = { transactions: [] as FlowDot[] } as Partial<ExchangeOverviewInfo>

/** The flow of one token. What was set holds for the other tokens too; another subject begins with the usual settings. */
export function useFlow({ kind, id }: Subject, token: string) {
  const { talk } = useOwnPage()
  const filtered = useGraphPage((state) => state.filtered)
  const stats = usePrices(token)

  const subject = `${kind} ${id}`
  const [own, setOwn] = useState<{ subject: string; settings: Partial<DotSettings> }>({ subject, settings: {} })
  const fitting = kind === 'graph' ? groupingOf(stats) : usual.groupBy
  const settings = { ...usual, groupBy: fitting, ...(own.subject === subject && own.settings) }
  const setSettings = ({ groupBy: wanted, ...changed }: DotSettings) =>
    setOwn({ subject, settings: wanted === fitting ? changed : { ...changed, groupBy: wanted } })

  const { groupBy } = settings
  const asked = `${subject} ${token} ${groupBy}`
  const [held, setHeld] = useState({ asked: '', info: nothing })
  useEffect(() => {
    if (!token) return
    const take = (info: Partial<ExchangeOverviewInfo>) => {
      clearTimeout(patience)
      setHeld({ asked, info })
    }
    const patience = setTimeout(() => setHeld((last) => (last.asked === asked ? last : { asked, info: nothing })), PATIENCE_MS)
    const question = { token, groupBy, stats, address: id, edgeId: id }
    const forget = talk.ask(questions[kind], question, take)
    return () => {
      clearTimeout(patience)
      forget()
    }
  }, [talk, kind, id, token, groupBy, stats, asked, filtered])

  // One token's dots never stand on the prices of another.
  const info = !token ? nothing : held.asked === asked ? held.info : undefined
  return { stats, info, settings, setSettings }
}
export type Flow = ReturnType<typeof useFlow>

/** A transfer as lists show it. */
export type ListedTransfer = GraphTransfer & { tokenSymbol: string; isIn: boolean }

export const ALL = 'ALL'
const newestFirst = (transfers: ListedTransfer[]) => transfers.sort((a, b) => b.txn_ts - a.txn_ts)
const list = (tokens: GraphTokens, wanted: string, isIn: (transfer: GraphTransfer) => boolean) =>
  Object.entries(tokens)
    .filter(([symbol]) => wanted === ALL || symbol === wanted)
    .flatMap(([tokenSymbol, { txns }]) => txns.map((transfer) => ({ ...transfer, tokenSymbol, isIn: isIn(transfer) })))

const edgesOf = (edges: GraphEdge[], address: string) =>
  edges.filter(({ from_address, to_address }) => from_address === address || to_address === address)

/** What an address holds, and what it has only passed on. */
export function tokensOfNode({ vertex_dict, edge_list }: Pick<GraphDetail, 'vertex_dict' | 'edge_list'>, address: string) {
  const moved = edgesOf(edge_list, address).flatMap(({ tokens }) => Object.keys(tokens))
  return Array.from(new Set([...Object.keys(vertex_dict[address]?.balances ?? {}), ...moved]))
}

export const transfersOfNode = (edges: GraphEdge[], address: string, token: string) =>
  newestFirst(edgesOf(edges, address).flatMap(({ tokens }) => list(tokens, token, ({ to_address }) => to_address === address)))

/** Incoming is what the first address has not sent. */
export const transfersOfLink = ({ from_address, tokens }: GraphLink, token: string) =>
  newestFirst(list(tokens, token, (transfer) => transfer.from_address !== from_address))
