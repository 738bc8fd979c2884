import { Pressable } from 'react-native'
import { Text } from './Text'

export function Button({ title, onPress }: { title: string; onPress: () => void }) {
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={{ height: 48, borderRadius: 8, backgroundColor: '#3D6DFC', alignItems: 'center', justifyContent: 'center' }}
    >
      <Text style={{ color: '#FFFFFF' }}>{title}</Text>
    </Pressable>
  )
}
