import { View } from 'react-native'
import { Button } from '@/ui/press/Button'
import { EmptyView } from './EmptyView'
import { Image } from '@/ui/pictures/Image'
import { Images } from '@/ui/pictures/Images'

export const Samples = () => (
  <>
    <View style={{ height: 240 }}>
      <EmptyView message="No data" />
    </View>
    <View style={{ height: 240 }}>
      <EmptyView message="No transactions found" picture={<Image source={Images.imgFilterIcon} twStyle="w-18 h-18" />}>
        <Button size="small" tone="quiet" title="Reset all filters" onPress={() => {}} />
      </EmptyView>
    </View>
  </>
)
