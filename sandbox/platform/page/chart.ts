/*
 * Draws a line, bars and dots over time on one ECharts canvas, and writes the values of the
 * pressed or newest moment into a header above it. Flags taken from the page's path choose which
 * series gets the visible axis and how numbers and bars look. Each delivery through
 * `listenAsChart` replaces the shared `colours`, `line`, `bars` and `dots`, then rebuilds the
 * chart and the header from them. Pointer events in between reuse that state to rewrite the
 * header. Pairs must run from oldest to newest, because the two ends serve as the time range.
 */
import { type EChartsOption, init } from 'echarts'
import { compact } from '@/i18n/compact'
import { formatDisplayNum, formatMoneyNumber } from '@/i18n/numbers'
import { type Colours, day, hour, listenAsChart, path } from './page'

// The page for all charts over time: prices, volumes, flows, profits, balances, and transfers as dots on the price line.

type Pair = [at: number, value: number]
type Dot = { id: string; isIn: boolean; point: Pair; amount: number; amount_usd: number }
type Data = {
  /**
   * Wins over `stats` whenever it is present, even if it is an empty list.
   */
  price_data?: Pair[]
  volume_data?: Pair[]
  stats?: Pair[]
  transactions?: Dot[]
  hiddenDots?: string[]
  isShowDotLabel?: boolean | number
}

const isPrice = path.includes('token-and-volume')
/**
 * Swaps the axes: the bars get the visible one and the line the hidden one.
 */
const isVolume = path.includes('volume-chart')
const isProfit = path.endsWith('pnl-line-chart')
const isPositive = path.endsWith('always-positive')

// Must run before the lookups below, which need `header` and `main` to exist. `--of` is set on
// each span by `showValues` and colours its round marker.
document.body.innerHTML = `
  <style>
    body { display: flex; flex-direction: column }
    header { display: flex; gap: 12px; height: 20px; align-items: center; white-space: nowrap }
    time { flex: 1 }
    span::before { content: ''; display: inline-block; width: 8px; height: 8px; margin-right: 4px; border-radius: 4px; background: var(--of) }
    main { flex: 1; min-height: 0; touch-action: pan-y }
  </style>
  <header></header><main></main>`
const header = document.querySelector('header')!
const chart = init(document.querySelector('main')!, undefined, { renderer: 'canvas' })

const HOUR = 3_600_000
const steps = [1, 3, 6, 12, 24, 48, 96, 168, 336, 720, 1440, 2880, 8760, 17_520].map((hours) => hours * HOUR)
/** At most four ticks for the time axis, at full hours or days in the user's time zone. */
function ticksOf(from: number, to: number) {
  // Both ends are 0 when there is no data, and a tick at time 0 would mean nothing.
  if (!to) return []
  // Picks the smallest step that fits: 7 days are 168 hours, 168 / 24 = 7 is too many, 168 / 48 =
  // 3.5 fits. Longer ranges than the list covers use its last step.
  const step = steps.find((candidate) => (to - from) / candidate <= 4.2) ?? steps.at(-1)!
  // Negative east of Greenwich. Subtracting it before rounding and adding it afterwards puts the
  // ticks on local hours and midnights instead of those of UTC.
  const shift = new Date(to).getTimezoneOffset() * 60_000
  const first = Math.ceil((from - shift) / step) * step + shift
  return Array.from({ length: Math.max(0, Math.floor((to - first) / step) + 1) }, (_, i) => first + i * step)
}

/** Adds up neighbouring volumes, starting at the newest, so that each bar is at least 9 points wide. */
function barsOf(volumes: Pair[]) {
  // At a width of 360 there is room for 40 bars, so 100 volumes give groups of 3 and 34 bars. The
  // oldest bar then holds the single volume left over.
  const size = Math.ceil(volumes.length / Math.floor(innerWidth / 9)) || 1
  const bars: Pair[] = []
  for (let end = volumes.length; end > 0; end -= size) {
    const group = volumes.slice(Math.max(0, end - size), end)
    // A bar stands midway between the first and last time of its group.
    bars.unshift([(group[0]![0] + group.at(-1)![0]) / 2, group.reduce((sum, [, usd]) => sum + usd, 0)])
  }
  return bars
}
const nearest = <Item>(items: Item[], at: number, timeOf: (item: Item) => number) =>
  items.reduce<Item | undefined>((best, item) => {
    // On a tie the earlier item stays. An empty list gives undefined.
    return best !== undefined && Math.abs(timeOf(best) - at) <= Math.abs(timeOf(item) - at) ? best : item
  }, undefined)
const timeOf = ([at]: Pair) => at

/** Formats a number beside an axis. These are round numbers, so no digit may be cut off. */
function tick(value: number) {
  const size = Math.abs(value)
  // Zero goes to `compact`, not to the branch for tiny numbers. The sign is put back below, since
  // both formatters get the absolute value.
  const text = size && size < 0.01 ? formatDisplayNum(size) : compact(size, { most: size < 1000 ? 5 : 3 })
  return value < 0 ? `-${text}` : text
}

/**
 * Unset until the first delivery, so code that can run earlier has to check it.
 */
let colours: Colours
let line: Pair[] = []
let bars: Pair[] = []
let dots: Dot[] = []

function barColour(usd: number) {
  if (!isVolume) return colours.accent
  // Appending two digits for the opacity works only if `accent` is a colour of the form #rrggbb.
  if (isPositive) return `${colours.accent}80` // Half transparent, because the price line crosses the bars.
  return usd < 0 ? colours.bad : colours.good
}
const dotColour = ({ isIn }: Dot) => (isIn ? colours.good : colours.bad)

/** Shows the values at the pressed time above the chart, where no finger covers them. Without a time, shows the newest values. */
function showValues(pressed?: number) {
  const time = pressed ?? line.at(-1)?.[0] ?? bars.at(-1)?.[0] ?? 0
  const at = nearest(line, time, timeOf)
  const bar = nearest(bars, time, timeOf)
  // Keeps the dots within 8 pixels of the time. On a chart 360 wide that spans 24 hours, that is
  // 32 minutes to either side. Multiplying by the span, not dividing by it, copes with a span of
  // 0.
  const near = dots.filter(({ point }) => chart.getWidth() * Math.abs(point[0] - time) < 8 * (line.at(-1)![0] - line[0]![0]))
  const dot = pressed && nearest(near, time, ({ point }) => point[0])
  const value = (text: string, colour: string) => `<span style="--of: ${colour}"><b>${text}</b></span>`
  const price = isProfit ? formatMoneyNumber(at?.[1]) : `$${formatDisplayNum(at?.[1])}`
  const usd = isPositive || isPrice ? `$${formatDisplayNum(bar?.[1])}` : formatMoneyNumber(bar?.[1])
  header.style.color = colours.text
  header.innerHTML = [
    `<time style="color: ${colours.quiet}">${time ? `${day(time)}, ${hour(time)}` : ''}</time>`,
    dot && value(formatDisplayNum(dot.amount), dotColour(dot)),
    at && value(price, colours.text),
    bar && value(usd, barColour(bar[1])),
  ]
    .filter(Boolean)
    .join('')
}

/**
 * Builds the complete option from the shared state, so that state must be set first. On price
 * pages the axis starts 0.4 of the price range below the minimum: prices from 100 to 200 start it
 * at 60. A flat price has no range, so the price itself takes its place.
 */
function optionOf({ isShowDotLabel }: Data): EChartsOption {
  const [from = 0, to = 0] = [line[0]?.[0] ?? bars[0]?.[0], line.at(-1)?.[0] ?? bars.at(-1)?.[0]]
  const label = { color: colours.quiet, fontSize: 11, fontFamily: 'Inter' }
  const bare = { axisLine: { show: false }, axisTick: { show: false } }
  const grid = { show: true, lineStyle: { color: colours.line } }
  // At least 1, so the hidden axis has a usable maximum even without bars. Four times this value
  // keeps the bars of a price page in the lowest quarter.
  const most = Math.max(...bars.map(([, usd]) => usd), 1)
  // The fallback to 1 avoids 0 / 0 when all amounts are 0. Through the square root, a quarter of
  // the largest amount gives a dot of 9 + 9 * 0.5 = 13.5, and the largest gives 18.
  const largest = Math.max(...dots.map(({ amount }) => amount), 0) || 1
  return {
    animation: false,
    textStyle: { fontFamily: 'Inter' },
    grid: { left: 0, right: 4, top: 12, bottom: 4, outerBoundsMode: 'same', outerBoundsContain: 'axisLabel' },
    xAxis: {
      type: 'time',
      min: from,
      max: to,
      ...bare,
      splitLine: { show: false },
      axisLabel: { ...label, customValues: ticksOf(from, to), formatter: to - from <= 48 * HOUR ? hour : day, hideOverlap: true },
    },
    yAxis: [
      {
        // Start the price axis lower, so that the price line stays above the volumes in the lowest quarter.
        position: 'right',
        scale: !isVolume,
        min: isPrice ? ({ min, max }) => min - (max - min || max) * 0.4 : undefined,
        ...bare,
        splitNumber: 3,
        splitLine: grid,
        axisLabel: { ...label, margin: 12, showMinLabel: !isPrice, formatter: tick },
      },
      { show: false, scale: isVolume, max: isPrice ? most * 4 : undefined },
    ],
    series: [
      {
        type: 'bar',
        yAxisIndex: isVolume ? 0 : 1,
        data: bars.map(([at, usd]) => ({ value: [at, usd], itemStyle: { color: barColour(usd), borderRadius: 2 } })),
        barWidth: `${Math.min(70, 4 * bars.length)}%`,
        barMaxWidth: 16,
      },
      {
        type: 'line',
        yAxisIndex: isVolume ? 1 : 0,
        data: line,
        showSymbol: line.length === 1,
        symbol: 'circle',
        symbolSize: 8,
        lineStyle: { width: isVolume ? 1.5 : 2, color: colours.text, join: 'round' },
        itemStyle: { color: colours.text },
      },
      {
        type: 'scatter',
        z: 4,
        data: dots.map((dot) => ({
          value: dot.point,
          symbolSize: 9 + 9 * Math.sqrt(dot.amount / largest),
          itemStyle: { color: dotColour(dot), borderColor: colours.card, borderWidth: 2, opacity: 1 },
          label: {
            show: Boolean(isShowDotLabel),
            position: dot.isIn ? 'bottom' : 'top',
            formatter: formatDisplayNum(dot.amount),
          },
        })),
        label: { color: colours.text, fontSize: 12, fontWeight: 700, textBorderColor: colours.card, textBorderWidth: 4 },
        // A label that would begin at x = -12 moves 12 to the right, so the left edge doesn't cut
        // it off.
        labelLayout: ({ labelRect: { x } }) => ({ hideOverlap: true, dx: Math.max(0, -x) }),
      },
    ],
    title: { show: !line.length && !bars.length, text: '--', left: 'center', top: 'middle', textStyle: { color: colours.quiet } },
    tooltip: {
      trigger: 'axis',
      showContent: false,
      axisPointer: { type: 'line', snap: true, lineStyle: { color: colours.quiet, type: [3, 3] } },
    },
  }
}

chart.on('updateAxisPointer', (event) => {
  const { axesInfo } = event as { axesInfo?: { value: number }[] }
  // An event without axes changes nothing here; `hidePointer` itself brings back the newest
  // values.
  if (axesInfo?.length) showValues(axesInfo[0]!.value)
})
const hidePointer = () => {
  chart.dispatchAction({ type: 'updateAxisPointer', currTrigger: 'leave' })
  // The pointer can leave before the first delivery, when there are no colours to draw with.
  if (colours) showValues()
}
chart.getZr().on('globalout', hidePointer)
// The delay leaves the pressed values readable for a moment after the finger lifts.
addEventListener('touchend', () => setTimeout(hidePointer, 1500))

listenAsChart((chosen, data: Data = {}) => {
  colours = chosen
  line = data.price_data ?? data.stats ?? []
  bars = barsOf(data.volume_data ?? [])
  dots = (data.transactions ?? []).filter(({ id }) => !data.hiddenDots?.includes(id))
  chart.resize()
  // With `true`, the new option replaces the old one instead of merging, so nothing from the
  // previous data stays behind.
  chart.setOption(optionOf(data), true)
  showValues()
})
