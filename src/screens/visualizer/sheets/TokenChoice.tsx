import { ScrollView, View } from 'react-native'
import { strings } from '@/i18n/strings'
import { TokenLogo } from '@/screens/tokens/TokenLogo'
import { Text } from '@/ui/text/Text'
import { Touchable } from '@/ui/press/Touchable'
import { useClasses } from '@/ui/theme/theme'
import { ALL } from './flow'

type Props = {
  tokens: string[]
  selected: string
  onSelect: (token: string) => void
  /** Adds a choice for all tokens. */
  hasAll?: boolean
}

/** A row of token logos. The user selects one of them. */
export function TokenChoice({ tokens, selected, onSelect, hasAll }: Props) {
  const tw = useClasses()
  const choices = hasAll ? [ALL, ...tokens] : tokens
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={{ flexGrow: 0 }}
      contentContainerStyle={tw('px-4 py-3 gap-2')}
    >
      <View role="radiogroup" style={tw('flex-row gap-2')}>
        {choices.map((token) => (
          <Touchable
            key={token}
            role="radio"
            aria-label={token === ALL ? strings('visualizer.all') : token}
            aria-checked={token === selected}
            onPress={() => onSelect(token)}
            style={[
              tw('h-8 items-center justify-center rounded-full'),
              { borderWidth: 2, paddingHorizontal: token === ALL ? 12 : 2 },
              tw(token === selected ? 'border-accentPrimary' : 'border-line'),
            ]}
          >
            {token === ALL ? <Text label={strings('visualizer.all')} /> : <TokenLogo symbol={token} size={24} />}
          </Touchable>
        ))}
      </View>
    </ScrollView>
  )
}
