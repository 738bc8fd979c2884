import { useState } from 'react'
import { View } from 'react-native'
import { afterAnimations } from './afterAnimations'
import { Button } from './Button'
import { FirstMountLoading } from './FirstMountLoading'
import { Text } from './Text'
import { useKeyboardVisible } from './useKeyboardVisible'
import { usePolling } from './usePolling'

const Later = afterAnimations(Text)

export function Samples() {
  const [turns, setTurns] = useState(0)
  const [isWanted, setIsWanted] = useState(false)
  const { keyboardHeight } = useKeyboardVisible()
  usePolling(() => setTurns(turns + 1), 1000, isWanted)
  return (
    <>
      <Button title={isWanted ? 'Stop' : 'Start'} size="small" tone="quiet" onPress={() => setIsWanted(!isWanted)} />
      <Text>Turns: {turns}</Text>
      <Text>Keyboard: {keyboardHeight}</Text>
      <View style={{ height: 64 }}>
        <FirstMountLoading>
          <Text>There after 400 ms</Text>
        </FirstMountLoading>
      </View>
      <View style={{ height: 64 }}>
        <Later>There when the phone has a moment</Later>
      </View>
    </>
  )
}
