import { View, type ViewStyle } from 'react-native'
import { Bone } from '@/ui/motion/Bone'

/** Placeholders, about as high as the cards that replace them. */
export const LoadingSignals = ({ style }: { style?: ViewStyle }) => (
  <View aria-busy style={[{ paddingHorizontal: 16, gap: 12 }, style]}>
    {[150, 400, 400].map((height, index) => (
      <Bone key={index} height={height} style={{ borderRadius: 12 }} />
    ))}
  </View>
)
