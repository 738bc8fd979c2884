import { LinearGradientLayerMask } from './LinearGradientLayerMask'
import { Text } from '@/ui/text/Text'

export const Samples = () => (
  <LinearGradientLayerMask style={{ overflow: 'hidden' }}>
    <Text style={{ width: 800 }}>+366.200 ETH, -1.250M USDC, +61.200K SOL, -88.500K USDT, +25.930 WBTC, -140.000 LINK</Text>
  </LinearGradientLayerMask>
)
