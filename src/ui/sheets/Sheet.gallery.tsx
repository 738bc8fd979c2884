import { useState } from 'react'
import { ScrollView } from 'react-native'
import { Button } from '@/ui/press/Button'
import { Text } from '@/ui/text/Text'
import { type InputState, TextInput } from '@/ui/forms/TextInput'
import { askInSheet, type Question } from './askInSheet'
import { ComingSoonModal } from './ComingSoonModal'
import { ConfirmationModal } from './ConfirmationModal'
import { Sheet } from './Sheet'

type Step = 'first' | 'second' | 'long'

export function Samples() {
  const [step, setStep] = useState<Step>()
  const [answer, setAnswer] = useState<unknown>('none yet')
  const [name, setName] = useState<InputState>({ value: '' })
  const close = () => setStep(undefined)
  const showNotice = () => void askInSheet(ComingSoonModal)
  const confirm = async () =>
    setAnswer(
      await askInSheet(ConfirmationModal, {
        title: 'notification.remove_confirm',
        content: { written: 'You will no longer be told when Whale 07 moves its tokens.' },
        confirmText: 'general.remove',
      }),
    )
  const ask = async () => setAnswer(await askInSheet(ColourSheet, { showNotice }))

  return (
    <>
      <Button title="Sheet" onPress={() => setStep('first')} />
      <Button title="Long sheet" onPress={() => setStep('long')} />
      <Button title="Confirmation" onPress={() => void confirm()} />
      <Button title="Notice" onPress={showNotice} />
      <Text>Answer: {String(answer)}</Text>

      <Sheet visible={step === 'first'} onClose={close} title="First" style={{ gap: 12 }}>
        <TextInput label="Name" stateInput={name} setStateInput={setName} />
        <Button title="Ask" tone="quiet" onPress={() => void ask()} />
        <Button title="Go on" onPress={() => setStep('second')} />
      </Sheet>
      <Sheet visible={step === 'second'} title="Second" style={{ gap: 12 }}>
        <Text>The button alone closes it.</Text>
        <Button title="Done" onPress={close} />
      </Sheet>
      <Sheet visible={step === 'long'} onClose={close} title="Long" style={{ gap: 12 }}>
        <ScrollView style={{ flexShrink: 1 }}>
          {Array.from({ length: 50 }, (_, line) => (
            <Text key={line}>Line {line + 1}</Text>
          ))}
        </ScrollView>
        <Button title="Done" onPress={close} />
      </Sheet>
    </>
  )
}

const ColourSheet = ({ showNotice, answer }: { showNotice: () => void } & Question<string>) => (
  <Sheet title="Which colour?" style={{ gap: 12 }}>
    <Button title="Blue" onPress={() => answer('blue')} />
    <Button title="Another" tone="quiet" onPress={showNotice} />
  </Sheet>
)
