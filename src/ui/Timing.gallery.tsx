import { useState } from 'react'
import { View } from 'react-native'
import { Button } from './Button'
import { Later } from './Later'
import { LoadingView } from './LoadingView'
import { Text } from './Text'
import { useKeyboardVisible } from './useKeyboardVisible'
import { usePolling } from './usePolling'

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
        <Later place={<LoadingView />}>
          <Text>There when the phone has a moment</Text>
        </Later>
      </View>
    </>
  )
}
