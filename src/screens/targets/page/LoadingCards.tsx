import { View } from 'react-native'
import { Bone } from '@/ui/Bone'

/** Stands for the cards of a tab that are still to come. */
export const LoadingCards = () => (
  <View aria-busy style={{ padding: 16, gap: 12 }}>
    {[240, 320].map((height) => (
      <Bone key={height} height={height} style={{ borderRadius: 12 }} />
    ))}
  </View>
)
