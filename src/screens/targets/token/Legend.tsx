import { View } from 'react-native'
import { strings } from '@/i18n/strings'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'

const meanings = {
  price: { key: 'token_page.price_usd', colour: 'bg-contentPrimary dark:bg-contentDarkPrimary' },
  volume: { key: 'token_page.volume', colour: 'bg-accentPrimary' },
  inflow: { key: 'visualizer.inflow', colour: 'bg-positivePrimary' },
  outflow: { key: 'visualizer.outflow', colour: 'bg-negativePrimary' },
} as const
export type Series = (keyof typeof meanings)[]

/** What the colours of a chart mean. */
export function Legend({ of }: { of: Series }) {
  const tw = useClasses()
  return (
    <View style={[tw('flex-row flex-wrap'), { columnGap: 16, rowGap: 4 }]}>
      {of.map((name) => (
        <View key={name} style={tw('flex-row items-center gap-1')}>
          <View style={tw(`w-2 h-2 rounded-full ${meanings[name].colour}`)} />
          <Text type={TextType.BodySmall} label={strings(meanings[name].key)} twClassName="text-secondary" />
        </View>
      ))}
    </View>
  )
}
