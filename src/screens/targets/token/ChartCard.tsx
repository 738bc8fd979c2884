import { type ReactNode, useState } from 'react'
import { View } from 'react-native'
import { type FilterOption, WEB_DATE_RANGE_OBJECT } from '@/config/filterOptions'
import { strings } from '@/i18n/strings'
import { SubjectCard } from '@/screens/targets/page/SubjectCard'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'
import { type Series, Legend } from './Legend'

const ranges = (...codes: number[]) => codes.map((code) => WEB_DATE_RANGE_OBJECT[code]!)
export const priceRanges = ranges(5, 6, 7, 9)
export const flowRanges = ranges(5, 6, 7, 8)

type Props = {
  title: string
  ranges: FilterOption[]
  /** The index of the initial range. */
  first?: number
  legend: Series
  /** Renders the chart for a number of days. */
  chartOf: (days: number) => ReactNode
}

/** A chart of the last days. The user chooses how many. */
export function ChartCard({ title, ranges: options, first = 0, legend, chartOf }: Props) {
  const tw = useClasses()
  const [chosen, setChosen] = useState(options[first]!)
  return (
    <SubjectCard>
      <Text role="heading" type={TextType.BodyLargeBold} label={title} />
      <View role="radiogroup" aria-label={title} style={tw('flex-row')}>
        {options.map((option) => {
          const [surface, colour] = option === chosen ? ['bg-accentPrimary', 'text-white'] : ['', 'text-secondary']
          return (
            <Touchable
              key={option.labelKey}
              role="radio"
              aria-checked={option === chosen}
              onPress={() => setChosen(option)}
              style={tw(`grow px-1 h-5 items-center justify-center rounded ${surface}`)}
            >
              <Text type={TextType.BodySmall} label={strings(option.labelKey)} numberOfLines={1} twClassName={colour} />
            </Touchable>
          )
        })}
      </View>
      <Legend of={legend} />
      {chartOf(chosen.value)}
    </SubjectCard>
  )
}
