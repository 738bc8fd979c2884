import { View } from 'react-native'
import { openTokens } from '@/screens/tokens/openTokens'
import { TokenStack } from '@/screens/tokens/TokenStack'
import { Touchable } from '@/ui/press/Touchable'

/** The tokens of a signal. They lead to the token's page. */
export function TokenIcons({ tokens, size = 32 }: { tokens: string[]; size?: number }) {
  if (!tokens.length) return <View style={{ height: size }} />
  return (
    <Touchable aria-label={tokens.join(', ')} onPress={() => void openTokens(tokens)} style={{ alignSelf: 'flex-start' }}>
      <TokenStack tokens={tokens} size={size} />
    </Touchable>
  )
}
