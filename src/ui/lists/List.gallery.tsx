import { startTransition, useState } from 'react'
import { View } from 'react-native'
import { Button } from '@/ui/press/Button'
import { Text } from '@/ui/text/Text'
import { List } from './List'

const SLOW_MS = 30
const slowly = Array.from({ length: 8 }, (_, index) => index)

/** Rows that grow while most of them are removed by a slow render. `Cell` in `List.tsx` keeps that from throwing. */
export function Samples() {
  const [isTall, setIsTall] = useState(false)
  const [count, setCount] = useState(12)
  const leaveTwo = () => {
    setIsTall(true)
    startTransition(() => setCount(2))
  }
  return (
    <>
      <Button size="small" tone="quiet" title="Leave two" onPress={leaveTwo} />
      <View style={{ height: 300 }}>
        <List
          data={Array.from({ length: count }, (_, index) => `Row ${index + 1}`)}
          keyExtractor={(name) => name}
          renderItem={({ item }) => <Text style={{ padding: isTall ? 8 : 4 }}>{item}</Text>}
        />
      </View>
      {slowly.map((index) => (
        <Slow key={index} count={count} />
      ))}
    </>
  )
}

function takeTime() {
  const end = performance.now() + SLOW_MS
  while (performance.now() < end);
}
function Slow({ count }: { count: number }) {
  takeTime()
  return <Text>{count} rows</Text>
}
