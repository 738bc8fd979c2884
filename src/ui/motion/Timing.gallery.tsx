import { useState } from 'react'
import { View } from 'react-native'
import { Button } from '@/ui/press/Button'
import { RenderWhenIdle } from '@/ui/pages/RenderWhenIdle'
import { LoadingView } from '@/ui/pages/LoadingView'
import { Text } from '@/ui/text/Text'
import { useKeyboardVisible } from '@/ui/useKeyboardVisible'
import { usePolling } from '@/ui/usePolling'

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
        <RenderWhenIdle placeholder={<LoadingView />}>
          <Text>There when the phone has a moment</Text>
        </RenderWhenIdle>
      </View>
    </>
  )
}
