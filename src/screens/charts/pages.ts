import type { VolumeSeries } from '@/data/tokens/records'

/** The URL path of a chart page, and the messages it expects. */
export type ChartPage = {
  path: string
  /** The type of the message with the data, and of the page's confirmation. */
  dataType: 'SET_DATA' | 'CHART_DATA'
  /** The message's field for the data. */
  field: 'value' | 'data'
  /** How long to wait after the page's ON_READY message before the theme is sent. */
  themeDelayMs: number
  /** How long to wait after a change of the data before it is sent. */
  dataDelayMs: number
}

const defaults = { dataType: 'SET_DATA', field: 'value', themeDelayMs: 0, dataDelayMs: 1000 } as const

export const chartPages = {
  priceAndVolume: {
    path: 'mobile-graph/graph/token-and-volume',
    dataType: 'CHART_DATA',
    field: 'data',
    themeDelayMs: 100,
    dataDelayMs: 1000,
  },
  /** Bars above and below zero. */
  netFlow: { ...defaults, path: 'mobile-graph/volume-chart' },
  volume: { ...defaults, path: 'mobile-graph/volume-chart/always-positive' },
  profit: { ...defaults, path: 'mobile-graph/pnl-line-chart', dataDelayMs: 0 },
  balance: { ...defaults, path: 'mobile-graph/pnl-line-chart/always-positive', dataDelayMs: 0 },
  shares: { ...defaults, path: 'mobile-graph/donut-chart' },
  /** Transfers as dots on a price. */
  transfers: { ...defaults, path: 'mobile-graph/line-chart', dataDelayMs: 0 },
} satisfies Record<string, ChartPage>
export type ChartName = keyof typeof chartPages

type Series = readonly unknown[] // Pairs of Unix milliseconds and US dollars.

/** The data that each page draws. */
export type ChartData = {
  priceAndVolume: VolumeSeries
  netFlow: VolumeSeries
  volume: VolumeSeries
  profit: { stats: Series }
  balance: { stats: Series }
  shares: { value: number; color: string }[]
  transfers: {
    stats: Series
    transactions: readonly unknown[]
    isShowDotLabel: boolean | 0 | 1
    hiddenDots: readonly string[]
    isShowDotLine: 0 | 1
  }
}
