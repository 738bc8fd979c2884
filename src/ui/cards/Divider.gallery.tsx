import { View } from 'react-native'
import { DashedDivider, Divider } from './Divider'
import { Space } from './Space'

export function Samples() {
  return (
    <>
      <Divider />
      <DashedDivider />
      <DashedDivider thickness={2} />
      <View style={{ flexDirection: 'row', height: 32 }}>
        <Divider type="VERTICAL" />
        <Space width={16} />
        <Divider type="VERTICAL" height="75%" marginX={10} />
        <DashedDivider type="VERTICAL" />
      </View>
    </>
  )
}
