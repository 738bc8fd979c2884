import { View } from 'react-native'
import { Text } from './Text'
import { TextType } from './TextType'

export function Samples() {
  return (
    <>
      {Object.entries(TextType).map(([name, type]) => (
        <View key={name} style={{ flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' }}>
          <Text type={type}>$1,234</Text>
          <Text type={TextType.BodySmall} twClassName="text-secondary">
            {name}
          </Text>
        </View>
      ))}
      <Text type={TextType.DisplayXLarge} numberOfLines={1} adjustsFontSizeToFit>
        $123,456,789,012.34 shrinks
      </Text>
      <Text>24-hour on-chain moves</Text>
    </>
  )
}
