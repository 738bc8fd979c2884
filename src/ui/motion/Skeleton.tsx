import type { DimensionValue, StyleProp, ViewStyle } from 'react-native'
import { Looping } from './Looping'
import { useClasses } from '@/ui/theme/theme'

/** A grey, pulsing placeholder for text or a picture that is loading. */
export function Skeleton({
  width,
  height = 20,
  style,
}: {
  width?: DimensionValue
  height?: DimensionValue
  style?: StyleProp<ViewStyle>
}) {
  const tw = useClasses()
  return <Looping motion="breathing" style={[tw('rounded bg-quiet'), { width, height }, style]} />
}
