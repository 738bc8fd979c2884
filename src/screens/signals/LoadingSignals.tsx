import { View, type ViewStyle } from 'react-native'
import { Bone } from '@/ui/motion/Bone'

/** Cards as high as those that will come. */
export const LoadingSignals = ({ style }: { style?: ViewStyle }) => (
  <View aria-busy style={[{ paddingHorizontal: 16, gap: 12 }, style]}>
    {[150, 400, 400].map((height, index) => (
      <Bone key={index} height={height} style={{ borderRadius: 12 }} />
    ))}
  </View>
)
