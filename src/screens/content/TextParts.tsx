import { View } from 'react-native'
import type { Line, Part } from '@/data/richContent/blocks'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useAppColor } from '@/ui/theme/theme'
import { alignments, Spans } from './Spans'

type Look = { isSmall?: boolean }

/** Texts below one another: headings, paragraphs, quotes and lists. */
export const TextParts = ({ parts, isSmall }: Look & { parts: Part[] }) =>
  parts.map((part, i) => (
    <View key={i} style={{ marginTop: spaceBetween(parts[i - 1], part, isSmall) }}>
      <PartView part={part} isSmall={isSmall} />
    </View>
  ))

export const isHeading = (part: Part) => part.type === 'line' && part.style !== 'paragraph'

function spaceBetween(before: Part | undefined, part: Part, isSmall?: boolean) {
  if (!before || before.type === 'blank' || part.type === 'blank') return 0 // The empty line itself separates the texts.
  if (isSmall) return 4
  if (isHeading(before)) return 8
  return isHeading(part) ? 24 : 12
}

function PartView({ part, isSmall }: Look & { part: Part }) {
  const { contentPrimary } = useAppColor()
  switch (part.type) {
    case 'blank':
      return <View style={{ height: isSmall ? 16 : 20 }} />
    case 'quote':
      return (
        <View style={{ marginLeft: 10, paddingLeft: 10, borderLeftWidth: 2, borderColor: `${contentPrimary}30` }}>
          <TextParts parts={part.parts} isSmall={isSmall} />
        </View>
      )
    case 'list':
      return (
        <View role="list" style={{ gap: isSmall ? 4 : 8 }}>
          {part.items.map((item, i) => (
            <View key={i} role="listitem" style={{ flexDirection: 'row' }}>
              <Text
                aria-hidden={!part.isNumbered}
                type={isSmall ? TextType.BodySmall : TextType.BodyMedium}
                label={part.isNumbered ? `${i + 1}.` : '•'}
                style={{ minWidth: 20, paddingRight: 8 }}
              />
              <View style={{ flex: 1 }}>
                <TextParts parts={item} isSmall={isSmall} />
              </View>
            </View>
          ))}
        </View>
      )
    default:
      return <LineView {...part} isSmall={isSmall} />
  }
}

const types = {
  paragraph: TextType.BodyMedium,
  'heading-one': 'text-[22px] leading-7 font-interBold',
  'heading-two': 'text-[19px] leading-[26px] font-interBold',
}

function LineView({ style, align, spans, isSmall }: Look & Line) {
  const type = isSmall ? TextType.BodySmall : types[style]
  const level = { paragraph: 0, 'heading-one': 2, 'heading-two': 3 }[style]
  return (
    <Text
      selectable
      role={level ? 'heading' : undefined}
      aria-level={level || undefined}
      twClassName={`${type} ${align ? alignments[align] : ''}`}
    >
      <Spans spans={spans} type={type} isPlain={isSmall} />
    </Text>
  )
}
