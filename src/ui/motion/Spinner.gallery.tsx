import { View } from 'react-native'
import { LoadingView } from '@/ui/pages/LoadingView'
import { Spinner } from './Spinner'
import { AppColors } from '@/ui/theme/palette'

export function Samples() {
  return (
    <>
      <View style={{ flexDirection: 'row', gap: 16 }}>
        <Spinner />
        <Spinner icon="IconSpinner" size={32} color={AppColors.accentPrimary} />
      </View>
      <View style={{ height: 96 }}>
        <LoadingView />
      </View>
    </>
  )
}
