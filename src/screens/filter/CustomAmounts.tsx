import { useState } from 'react'
import { strings } from '@/i18n/strings'
import { Button } from '@/ui/press/Button'
import { Sheet } from '@/ui/sheets/Sheet'
import { type InputState, TextInput } from '@/ui/forms/TextInput'
import type { Control } from './FilterSheet'

type Props = Control & {
  min: number
  /** If undefined, the user can only set the lower bound. */
  max?: number
  /** Shown behind the titles: "USD", or the symbol of the token whose amounts are filtered. */
  unit: string
  onDone: (min: number, max: number | undefined) => void
}

/** Bounds for amounts, in whole numbers. */
export const CustomAmounts = ({ visible, onClose, ...props }: Props) => (
  <Sheet visible={visible} onClose={onClose} title={strings('visualizer.custom_threshold')} style={{ gap: 16 }}>
    <Fields {...props} onClose={onClose} />
  </Sheet>
)

function Fields({ min, max, unit, onDone, onClose }: Omit<Props, 'visible'>) {
  const [from, setFrom] = useState<InputState>({ value: String(min) })
  const [to, setTo] = useState<InputState>({ value: String(max ?? '') })
  const hasTo = max !== undefined
  const finish = () => {
    const empty = strings('visualizer.amount_empty_error')
    if (!from.value) return setFrom({ ...from, error: empty })
    if (hasTo && !to.value) return setTo({ ...to, error: empty })
    if (hasTo && Number(from.value) > Number(to.value)) return setFrom({ ...from, error: strings('visualizer.min_amount_error') })
    onClose()
    onDone(Number(from.value), hasTo ? Number(to.value) : undefined)
  }
  return (
    <>
      <TextInput type="number" label={`${strings('visualizer.from')} (${unit})`} stateInput={from} setStateInput={setFrom} />
      {hasTo && <TextInput type="number" label={`${strings('visualizer.to')} (${unit})`} stateInput={to} setStateInput={setTo} />}
      <Button title={strings('visualizer.done')} onPress={finish} />
    </>
  )
}
