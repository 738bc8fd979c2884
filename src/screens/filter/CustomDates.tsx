import { useState } from 'react'
import { View } from 'react-native'
import { formatDateTime } from '@/i18n/dates'
import { currentLanguage } from '@/i18n/language'
import { strings } from '@/i18n/strings'
import { DatePicker } from '@/platform/datePicker'
import { Button } from '@/ui/press/Button'
import { Sheet } from '@/ui/sheets/Sheet'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses, useScheme } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'
import type { Control } from './FilterSheet'
import { rangeWith } from './rangeWith'

const DAY = 'dd MMM, yyyy'

type Props = Control & {
  /** Unix seconds. */
  from: number
  /** If undefined, the user can only choose the first day. */
  to?: number
  /** The latest day that the user can choose. */
  last?: number
  onDone: (from: number, to: number | undefined) => void
}

/** A range of whole days. */
export const CustomDates = ({ visible, onClose, ...props }: Props) => (
  <Sheet visible={visible} onClose={onClose} title={strings('visualizer.custom_date_range')} style={{ gap: 16 }}>
    <Fields {...props} onClose={onClose} />
  </Sheet>
)

function Fields({ from, to, last, onDone, onClose }: Omit<Props, 'visible'>) {
  const tw = useClasses()
  const theme = useScheme() === 'dark' ? 'dark' : 'light'
  const [range, setRange] = useState({ from, to })
  const [end, setEnd] = useState<'from' | 'to'>('from')
  const ends = to === undefined ? (['from'] as const) : (['from', 'to'] as const)
  return (
    <>
      <View style={tw('flex-row gap-3')}>
        {ends.map((name) => (
          <Touchable
            key={name}
            role="tab"
            aria-selected={name === end}
            onPress={() => setEnd(name)}
            style={tw(`flex-1 p-3 gap-1 border rounded-lg ${name === end ? 'border-accentPrimary' : 'border-line'}`)}
          >
            <Text type={TextType.BodySmall} label={strings(`visualizer.${name}`)} />
            <Text type={TextType.BodyLargeBold} label={formatDateTime(range[name], DAY)} />
          </Touchable>
        ))}
      </View>
      <DatePicker
        key={end}
        label={strings(`visualizer.${end}`)}
        value={new Date((range[end] ?? range.from) * 1000)}
        min={end === 'to' ? new Date(range.from * 1000) : undefined}
        max={last ? new Date(last * 1000) : undefined}
        theme={theme}
        locale={currentLanguage()}
        onChange={(day) => setRange(rangeWith(range, end, day, last))}
      />
      {last ? (
        <Text type={TextType.BodySmall} label={`${strings('visualizer.unable_to_select_the_after_latest_updated')} `}>
          <Text type={TextType.BodySmallBold} label={formatDateTime(last, DAY)} />
        </Text>
      ) : null}
      <Button
        title={strings('visualizer.done')}
        onPress={() => {
          onClose()
          onDone(range.from, range.to)
        }}
      />
    </>
  )
}
