import { View } from 'react-native'
import { Apart } from './Apart'
import { Chip } from './Chip'
import { Text } from '@/ui/text/Text'

export const Samples = () => (
  <>
    {[320, 160].map((width) => (
      <View key={width} style={{ width }}>
        <Apart>
          <Text label="Bridge of Northgate" twClassName="shrink" />
          <Chip label="0x7ce...41be" />
        </Apart>
      </View>
    ))}
  </>
)
