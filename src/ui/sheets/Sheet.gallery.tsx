import { useState } from 'react'
import { ScrollView, TextInput } from 'react-native'
import { Button } from '@/ui/Button'
import { Text } from '@/ui/Text'
import { askInSheet, type Question } from './askInSheet'
import { Sheet } from './Sheet'

type Step = 'first' | 'second' | 'long'

export function Samples() {
  const [step, setStep] = useState<Step>()
  const [answer, setAnswer] = useState<string>()
  const close = () => setStep(undefined)
  const ask = async () => setAnswer(`Answer: ${await askInSheet(ColourSheet, { title: 'Which colour?' })}`)

  return (
    <>
      <Button title="Open a sheet" onPress={() => setStep('first')} />
      <Button title="Long content" onPress={() => setStep('long')} />
      <Button title="Ask" onPress={() => void ask()} />
      <Text>{answer}</Text>
      <Sheet visible={step === 'first'} onClose={close} title="First" style={{ gap: 12 }}>
        <TextInput placeholder="Stays while another sheet is on top" />
        <Button title="Ask above it" onPress={() => void ask()} />
        <Button title="Hand over" onPress={() => setStep('second')} />
      </Sheet>
      <Sheet visible={step === 'second'} title="Second" style={{ gap: 12 }}>
        <Text>Only the button closes it.</Text>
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

function ColourSheet({ title, answer }: { title: string } & Question<string>) {
  return (
    <Sheet title={title} style={{ gap: 12 }}>
      <Button title="Blue" onPress={() => answer('blue')} />
      <Button title="Green" onPress={() => answer('green')} />
    </Sheet>
  )
}
