import { View } from 'react-native'
import { openTokens } from '@/screens/tokens/openTokens'
import { TokenStack } from '@/screens/tokens/TokenStack'
import { Touchable } from '@/ui/press/Touchable'

/** The logos of a signal's tokens. Pressing them opens the page of a token. */
export function TokenIcons({ tokens, size = 32 }: { tokens: string[]; size?: number }) {
  if (!tokens.length) return <View style={{ height: size }} />
  return (
    <Touchable aria-label={tokens.join(', ')} onPress={() => void openTokens(tokens)} style={{ alignSelf: 'flex-start' }}>
      <TokenStack tokens={tokens} size={size} />
    </Touchable>
  )
}
