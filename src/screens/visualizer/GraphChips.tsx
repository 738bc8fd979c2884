import { View } from 'react-native'
import { formatDateTime } from '@/i18n/dates'
import { numberWithCommas } from '@/i18n/numbers'
import { type NameIn, strings } from '@/i18n/strings'
import { shortenDisplayText } from '@/lib/texts'
import { ChainName } from '@/screens/filter/pickers'
import { type Chip, FilterChips } from '@/screens/targets/transactions/FilterChips'
import { TokenStack } from '@/screens/tokens/TokenStack'
import { leastAmountText, withUnit } from './leastAmountText'
import { useGraphPage, useGraphView, useGraphStore } from './graphPage'
import { ALL, amounts, unitTokenOf, CUSTOM_AMOUNT, CUSTOM_TIME, optionOf, timeRanges } from './view'

const DAY = 'dd MMM, yyyy'

/** A chip for each active filter and each hidden address. Pressing it shows that part of the graph again. */
export function GraphChips() {
  const page = useGraphStore()
  const view = useGraphView()
  const whole = useGraphPage((state) => state.whole)
  const hidden = useGraphPage((state) => state.hidden)
  const vertices = useGraphPage((state) => state.graph?.vertex_dict)
  if (!view || !whole) return null

  const chips: Chip[] = Object.keys(hidden).map((address) => ({
    key: address,
    title: strings('spoken.conceal'),
    text: shortenDisplayText(vertices?.[address]?.name || address, 18),
    remove: () => page.hide(address, false),
  }))
  const add = (title: NameIn<'visualizer'>, text: Chip['text'], all: Parameters<typeof page.choose>[0]) =>
    chips.push({ key: title, title: strings(`visualizer.${title}`), text, remove: () => page.choose(all) })
  if (view.tokens.length < whole.tokens.length) add('token', <TokenStack tokens={view.tokens} size={16} />, { tokens: [] })
  if (view.chain && view.chain !== whole.chain) add('chain', <ChainName chain={view.chain} />, { chain: whole.chain })
  if (view.time !== ALL) {
    const own = [view.from, view.to].map((time) => formatDateTime(time, DAY)).join(' - ')
    add('date_range', view.time === CUSTOM_TIME ? own : strings(optionOf(timeRanges, view.time).labelKey), { time: ALL })
  }
  if (view.amount !== ALL) {
    const token = unitTokenOf(view)
    const own = withUnit([view.min, view.max].map((bound) => numberWithCommas(bound)).join(' - '), token)
    add('value_range', view.amount === CUSTOM_AMOUNT ? own : leastAmountText(optionOf(amounts, view.amount), token), {
      amount: ALL,
    })
  }
  return chips.length ? (
    <View style={{ paddingTop: 12 }}>
      <FilterChips chips={chips} />
    </View>
  ) : null
}
