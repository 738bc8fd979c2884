import { useState } from 'react'
import { View } from 'react-native'
import { Button } from '@/ui/press/Button'
import { Text } from '@/ui/text/Text'
import { ErrorBoundary } from './ErrorBoundary'
import { askInSheet } from '@/ui/sheets/askInSheet'
import { Sheet } from '@/ui/sheets/Sheet'

const world = { isBroken: false }

function Part() {
  if (world.isBroken) throw new Error('This part is broken.')
  return <Text>Whole</Text>
}
const Question = () => {
  Part()
  return <Sheet title="Whole question">{null}</Sheet>
}

export function Samples() {
  const [isOpen, setIsOpen] = useState(false)
  const [turn, setTurn] = useState(0)
  const [answer, setAnswer] = useState('none yet')
  const turnTo = (isBroken: boolean) => {
    world.isBroken = isBroken
    setTurn(turn + 1)
  }
  return (
    <>
      <View style={{ flexDirection: 'row', gap: 8 }}>
        <Button size="small" tone="quiet" title="Break" onPress={() => turnTo(true)} />
        <Button size="small" tone="quiet" title="Mend" onPress={() => turnTo(false)} />
        <Button size="small" tone="quiet" title="Sheet" onPress={() => setIsOpen(true)} />
        <Button
          size="small"
          tone="quiet"
          title="Question"
          onPress={() => void askInSheet(Question).then(String).then(setAnswer)}
        />
      </View>
      <Text>Answer: {answer}</Text>
      <ErrorBoundary>
        <Part key={turn} />
      </ErrorBoundary>
      <Sheet visible={isOpen} onClose={() => setIsOpen(false)} title="With a part">
        <Part />
      </Sheet>
    </>
  )
}
