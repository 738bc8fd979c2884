import { View } from 'react-native'
import { Button } from './Button'

const nothing = () => {}

export function Samples() {
  return (
    <>
      <Pair>
        <Button title="Continue" onPress={nothing} />
        <Button title="Continue" isLoading />
      </Pair>
      <Button title="Continue" disabled />
      <View style={{ flexDirection: 'row', justifyContent: 'center', alignItems: 'center', gap: 8 }}>
        <Button title="Reset" tone="quiet" size="small" onPress={nothing} />
        <Button title="Go" tone="quiet" size="row" onPress={nothing} />
        <Button title="See all" tone="text" onPress={nothing} />
      </View>
      <Pair>
        <Button title="Cancel" tone="soft" onPress={nothing} />
        <Button title="Save" onPress={nothing} />
      </Pair>
      <Button title="Set alert" size="medium" icon="IconBellPlusMark" onPress={nothing} />
      <Button title="Confirm" isLoading loadingTitle="Fetching gas price" />
    </>
  )
}

const Pair = ({ children }: { children: React.ReactNode[] }) => (
  <View style={{ flexDirection: 'row', gap: 12 }}>
    {children.map((child, index) => (
      <View key={index} style={{ flex: 1, justifyContent: 'center' }}>
        {child}
      </View>
    ))}
  </View>
)
