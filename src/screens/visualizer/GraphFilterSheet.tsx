import type { FilterOption } from '@/config/filterOptions'
import { formatDateTimeRange } from '@/i18n/dates'
import { numberWithCommas } from '@/i18n/numbers'
import { strings } from '@/i18n/strings'
import { CustomAmounts } from '@/screens/filter/CustomAmounts'
import { CustomDates } from '@/screens/filter/CustomDates'
import { type Control, type FilterRow, FilterSheet } from '@/screens/filter/FilterSheet'
import { OptionPicker } from '@/screens/filter/OptionPicker'
import { ChainName, ChainPicker, TokenPicker } from '@/screens/filter/pickers'
import { TokenLogo } from '@/screens/tokens/TokenLogo'
import { TokenStack } from '@/screens/tokens/TokenStack'
import { leastAmountText, withUnit } from './leastAmountText'
import { useGraphPage, useGraphView, useGraphStore } from './graphPage'
import { amounts, unitTokenOf, CUSTOM_AMOUNT, CUSTOM_TIME, optionOf, timeRanges } from './view'

const now = () => Date.now() / 1000
/** Leaves out the time ranges that begin before the graph's start date. */
const fitting = (from_ts: number) => timeRanges.filter(({ value }) => value <= 0 || !from_ts || now() - value * 86_400 >= from_ts)

/** Filters what the graph shows. */
export function GraphFilterSheet(control: Control) {
  const { choose, showAll } = useGraphStore()
  const graph = useGraphPage((state) => state.graph)
  const view = useGraphView()
  if (!graph || !view) return null
  const token = unitTokenOf(view)
  const [time, amount] = [optionOf(timeRanges, view.time), optionOf(amounts, view.amount)]
  const textOf = (option: FilterOption) => leastAmountText(option, token)

  const rows: FilterRow[] = [
    {
      title: strings('visualizer.token'),
      value: <TokenStack tokens={view.tokens} size={20} room={5} />,
      picker: (own) => (
        <TokenPicker {...own} tokens={graph.token_list} chosen={view.tokens} onChoose={(tokens) => choose({ tokens })} />
      ),
    },
    {
      title: strings('visualizer.chain'),
      value: <ChainName chain={view.chain} />,
      picker: (own) => (
        <ChainPicker
          {...own}
          chains={Object.keys(graph.chain_urls)}
          chosen={view.chain}
          onChoose={(chain) => choose({ chain })}
        />
      ),
    },
    {
      title: strings('visualizer.date_range'),
      value: strings(time.labelKey),
      picker: (own) => (
        <OptionPicker
          {...own}
          title={strings('visualizer.filter_by_date_range')}
          options={fitting(graph.from_ts)}
          chosen={time}
          onChoose={({ type }) => choose({ time: type })}
          custom={{
            option: optionOf(timeRanges, CUSTOM_TIME),
            from: formatDateTimeRange(view.from),
            to: formatDateTimeRange(view.to),
            picker: (bounds) => (
              <CustomDates
                {...bounds}
                from={view.from}
                to={view.to}
                last={graph.update_time}
                onDone={(from, to) => choose({ time: CUSTOM_TIME, from, to })}
              />
            ),
          }}
        />
      ),
    },
    {
      title: strings('visualizer.value_range'),
      value: textOf(amount),
      picker: (own) => (
        <OptionPicker
          {...own}
          title={strings('visualizer.value_range')}
          options={amounts}
          chosen={amount}
          textOf={textOf}
          picture={token && <TokenLogo symbol={token} size={20} />}
          onChoose={({ type }) => choose({ amount: type })}
          custom={{
            option: optionOf(amounts, CUSTOM_AMOUNT),
            from: withUnit(numberWithCommas(view.min), token),
            to: withUnit(numberWithCommas(view.max), token),
            picker: (bounds) => (
              <CustomAmounts
                {...bounds}
                min={view.min}
                max={view.max}
                unit={token ?? 'USD'}
                onDone={(min, max) => choose({ amount: CUSTOM_AMOUNT, min, max })}
              />
            ),
          }}
        />
      ),
    },
  ]
  return <FilterSheet {...control} rows={rows} onReset={showAll} />
}
