import { View } from 'react-native'
import { openTokens } from '@/screens/tokens/openTokens'
import { TokenLogo } from '@/screens/tokens/TokenLogo'
import { Text } from '@/ui/Text'
import { useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/Touchable'

const SHOWN = 4

/** The tokens of a signal, laid over one another. They lead to the token's page. */
export function TokenIcons({ tokens, size = 32 }: { tokens: string[]; size?: number }) {
  const tw = useClasses()
  const hidden = tokens.length - SHOWN
  const ring = (index: number) => [
    tw('rounded-full border border-bgPrimary dark:border-bgDarkPrimary'),
    index > 0 && { marginLeft: -4 },
  ]
  if (!tokens.length) return <View style={{ height: size }} />
  return (
    <Touchable
      aria-label={tokens.join(', ')}
      onPress={() => void openTokens(tokens)}
      style={{ flexDirection: 'row', alignSelf: 'flex-start' }}
    >
      {tokens.slice(0, SHOWN).map((symbol, index) => (
        <View key={symbol} style={ring(index)}>
          <TokenLogo symbol={symbol} size={size} />
        </View>
      ))}
      {hidden > 0 && (
        <View style={ring(SHOWN)}>
          <View
            style={[
              tw('rounded-full items-center justify-center bg-bgInversePrimary dark:bg-bgDarkInversePrimary'),
              { width: size, height: size },
            ]}
          >
            <Text
              label={`+${hidden}`}
              twClassName="text-contentInversePrimary dark:text-contentDarkInversePrimary"
              style={{ fontSize: 11, lineHeight: 16, fontWeight: 'bold' }}
            />
          </View>
        </View>
      )}
    </Touchable>
  )
}
