import { useState } from 'react'
import { View } from 'react-native'
import { CHART_FILTER_OPTIONS } from '@/config/filterOptions'
import { getDateTimeFrom } from '@/i18n/dates'
import { strings } from '@/i18n/strings'
import { Chart } from '@/screens/charts/Chart'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'

type Props = {
  title: string
  page: 'profit' | 'balance'
  /** Pairs of Unix seconds and US dollars. */
  points: [time: number, usd: number][]
}

/** A chart of a value over time. The user chooses the number of days. */
export function History({ title, page, points }: Props) {
  const tw = useClasses()
  const [range, setRange] = useState(CHART_FILTER_OPTIONS.at(-1)!)
  const from = getDateTimeFrom(range.value)
  const stats = points.filter(([time]) => time >= from).map(([time, usd]) => [time * 1000, usd])
  return (
    <>
      <View style={tw('flex-row flex-wrap items-center justify-between gap-2')}>
        <Text role="heading" type={TextType.BodyLargeBold} label={title} />
        <View role="radiogroup" aria-label={title} style={tw('flex-row gap-1')}>
          {CHART_FILTER_OPTIONS.map((option) => (
            <Touchable
              key={option.labelKey}
              role="radio"
              aria-checked={option === range}
              onPress={() => setRange(option)}
              style={tw(
                `h-6 px-2 justify-center rounded-full border-2 bg-quiet ${option === range ? 'border-accentPrimary' : 'border-transparent'}`,
              )}
            >
              <Text type={TextType.BodySmall} label={strings(option.labelKey).toUpperCase()} />
            </Touchable>
          ))}
        </View>
      </View>
      <Chart page={page} label={title} data={{ stats }} style={{ height: 256 }} />
    </>
  )
}
