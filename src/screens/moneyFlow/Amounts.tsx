import { View } from 'react-native'
import { formatNumberK } from '@/i18n/numbers'
import { TokenLogo } from '@/screens/tokens/TokenLogo'
import { Icon } from '@/ui/icons/Icon'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useAppColor } from '@/ui/theme/theme'
import type { Flow } from './swap'

const row = { flexDirection: 'row', alignItems: 'center', gap: 8 } as const

const Amount = ({ symbol, amount }: Flow) => (
  <View aria-label={`${formatNumberK(amount)} ${symbol}`} style={{ ...row, gap: 4 }}>
    <Text type={TextType.BodyLargeBold} label={formatNumberK(amount)} />
    <TokenLogo symbol={symbol} size={16} />
  </View>
)

/** The sent and the received amounts, with an arrow between them. Without a swap there is only one side. */
export function Amounts({ inFlows, outFlows }: { inFlows: Flow[]; outFlows: Flow[] }) {
  const { iconPrimary } = useAppColor()
  const isSwap = inFlows.length > 0 && outFlows.length > 0
  return (
    <View style={row}>
      {outFlows.map((flow) => (
        <Amount key={`out_${flow.symbol}`} {...flow} />
      ))}
      {isSwap && <Icon name="IconArrowToRight" size={12} color={iconPrimary} />}
      {inFlows.map((flow) => (
        <Amount key={`in_${flow.symbol}`} {...flow} />
      ))}
    </View>
  )
}
