import type { ReactNode } from 'react'
import { ScrollView } from 'react-native'
import type { FilterOption } from '@/config/filterOptions'
import { formatNumberK } from '@/i18n/numbers'
import { strings } from '@/i18n/strings'
import { FilterChip } from '@/screens/filter/FilterChip'
import { TokenLogo } from '@/screens/tokens/TokenLogo'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import type { Filtering } from './Transactions'

export const amountText = ({ value, labelKey }: FilterOption) =>
  value ? strings('visualizer.greater_than', { value: `$${formatNumberK(value)}` }) : strings(labelKey)

export type Chip = { key: string; title: string; text: ReactNode; isFixed?: boolean; remove: () => void }

/** The active filters. Options such as "all times" are no filter. The page's default amount has a chip that cannot be removed. */
export function chipsOf({ choices: { usual }, filter, setFilter }: Filtering): Chip[] {
  const { tokens, time, type, amount } = filter
  const chips: Chip[] = tokens.map((symbol) => ({
    key: `token ${symbol}`,
    title: strings('address_page.token'),
    text: (
      <>
        <TokenLogo symbol={symbol} size={16} />
        <Text type={TextType.BodySmall} label={symbol} />
      </>
    ),
    remove: () => setFilter({ ...filter, tokens: tokens.filter((other) => other !== symbol) }),
  }))
  if (time.value)
    chips.push({
      key: 'time',
      title: strings('address_page.date_range'),
      text: strings(time.labelKey),
      remove: () => setFilter({ ...filter, time: usual.time }),
    })
  if (type.value)
    chips.push({
      key: 'type',
      title: strings('visualizer.transaction_type'),
      text: strings(type.labelKey),
      remove: () => setFilter({ ...filter, type: usual.type }),
    })
  if (amount.value)
    chips.push({
      key: 'amount',
      title: strings('address_page.value_range'),
      text: amountText(amount),
      isFixed: amount === usual.amount,
      remove: () => setFilter({ ...filter, amount: usual.amount }),
    })
  return chips
}

export const FilterChips = ({ chips }: { chips: Chip[] }) => (
  <ScrollView
    horizontal
    nestedScrollEnabled // Without this, a swipe over the chips would switch tabs on Android.
    showsHorizontalScrollIndicator={false}
    contentContainerStyle={{ paddingHorizontal: 16, gap: 8 }}
  >
    {chips.map(({ key, title, text, isFixed, remove }) => (
      <FilterChip key={key} title={title} disabled={isFixed} onPress={remove}>
        {text}
      </FilterChip>
    ))}
  </ScrollView>
)
