import { View } from 'react-native'
import { Text } from '@/ui/text/Text'
import { useClasses } from '@/ui/theme/theme'
import { TokenLogo } from './TokenLogo'

type Props = {
  tokens: string[]
  size: number
  /** How many logos are shown. The others are only counted. */
  room?: number
}

/** Overlapping token logos. */
export function TokenStack({ tokens, size, room = 4 }: Props) {
  const tw = useClasses()
  const hidden = Math.max(0, tokens.length - room)
  const ring = (index: number) => [tw('rounded-full border border-card'), index > 0 && { marginLeft: -4 }]
  return (
    <View style={tw('flex-row')}>
      {tokens.slice(0, room).map((symbol, index) => (
        <View key={index} style={ring(index)}>
          <TokenLogo symbol={symbol} size={size} />
        </View>
      ))}
      {hidden > 0 && (
        <View style={ring(room)}>
          <View style={[tw('rounded-full items-center justify-center bg-inverse'), { width: size, height: size }]}>
            <Text label={`+${hidden}`} twClassName="font-interBold text-inverse" style={{ fontSize: 11, lineHeight: 16 }} />
          </View>
        </View>
      )}
    </View>
  )
}
