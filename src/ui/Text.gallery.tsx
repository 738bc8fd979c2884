import { Text } from './Text'
import { TextType } from './TextType'

export function Samples() {
  return Object.entries(TextType).map(([name, type]) => (
    <Text key={name} type={type} numberOfLines={1}>
      {name} $1,234.56
    </Text>
  ))
}
