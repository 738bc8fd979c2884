import { Pressable } from 'react-native'
import { Text } from './Text'
import { TextType } from './TextType'
import { useClasses } from './theme/theme'

export function Button({ title, onPress }: { title: string; onPress: () => void }) {
  const tw = useClasses()
  return (
    <Pressable role="button" onPress={onPress} style={tw('h-12 rounded-lg bg-accentPrimary items-center justify-center')}>
      <Text label={title} type={TextType.HeadingLarge} twClassName="text-white" />
    </Pressable>
  )
}
