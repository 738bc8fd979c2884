import { View } from 'react-native'
import { Spinner } from '@/ui/motion/Spinner'
import { useClasses } from '@/ui/theme/theme'

/** Stands for a whole screen that is not there yet. */
export function LoadingView() {
  const tw = useClasses()
  return (
    <View style={tw('flex-1 bg-page justify-center items-center')}>
      <Spinner />
    </View>
  )
}
