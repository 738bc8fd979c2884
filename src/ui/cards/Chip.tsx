import type { ReactNode } from 'react'
import { type StyleProp, View, type ViewStyle } from 'react-native'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'

const tones = {
  quiet: ['bg-quiet', 'text-primary'],
  accent: ['bg-accentSoft', 'text-accentPrimary'],
  positive: ['bg-positiveSecondary', 'text-positivePrimary'],
  negative: ['bg-negativeSecondary', 'text-negativePrimary'],
  critical: ['bg-criticalSecondary', 'text-critical'],
  pink: ['bg-pinkSecondary', 'text-pink'],
} as const
const shapes = {
  fact: ['h-6 rounded-full', TextType.BodySmall],
  name: ['h-6 rounded-full', TextType.BodySmallSemiBold],
  /** For a category in capitals, such as "INFLOW" or "SMART TRADER". */
  kind: ['h-5 rounded-full', TextType.BodySmallSemiBold],
  /** For the change of a price, such as "+2.48%". */
  change: ['h-6 rounded', TextType.BodyMediumBold],
} as const

type Props = {
  label: string
  tone?: keyof typeof tones
  shape?: keyof typeof shapes
  /** Shown before the text, such as a logo. `children` are shown after it. */
  before?: ReactNode
  children?: ReactNode
  style?: StyleProp<ViewStyle>
}

/** A small label with one short fact. */
export function Chip({ label, tone = 'quiet', shape = 'fact', before, children, style }: Props) {
  const tw = useClasses()
  const [surface, colour] = tones[tone]
  const [frame, type] = shapes[shape]
  return (
    <View style={[tw(`px-2 flex-row items-center gap-1 ${frame} ${surface}`), style]}>
      {before}
      <Text label={label} type={type} numberOfLines={1} twClassName={`shrink ${colour}`} />
      {children}
    </View>
  )
}
