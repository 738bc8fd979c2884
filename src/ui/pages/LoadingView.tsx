import { View } from 'react-native'
import { Spinner } from '@/ui/motion/Spinner'
import { useClasses } from '@/ui/theme/theme'

/** Fills a screen that is still loading. */
export function LoadingView() {
  const tw = useClasses()
  return (
    <View style={tw('flex-1 bg-page justify-center items-center')}>
      <Spinner />
    </View>
  )
}
