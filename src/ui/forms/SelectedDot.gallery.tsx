import { View } from 'react-native'
import { SelectedDot } from './SelectedDot'

export const Samples = () => (
  <View style={{ flexDirection: 'row', gap: 12 }}>
    <SelectedDot selected />
    <SelectedDot selected={false} />
  </View>
)
