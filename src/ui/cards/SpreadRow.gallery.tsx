import { View } from 'react-native'
import { SpreadRow } from './SpreadRow'
import { Chip } from './Chip'
import { Text } from '@/ui/text/Text'

export const Samples = () => (
  <>
    {[320, 160].map((width) => (
      <View key={width} style={{ width }}>
        <SpreadRow>
          <Text label="Bridge of Northgate" twClassName="shrink" />
          <Chip label="0x7ce...41be" />
        </SpreadRow>
      </View>
    ))}
  </>
)
