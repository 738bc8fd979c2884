import type { Span } from '@/data/richContent/blocks'
import type { Alignment } from '@/data/richContent/document'
import { openLink } from '@/screens/openLink'
import { Text } from '@/ui/text/Text'
import { TextAlignment } from '@/ui/text/TextType'

export const alignments: Record<Alignment, string> = {
  left: TextAlignment.Left,
  center: TextAlignment.Center,
  right: TextAlignment.Right,
  justify: TextAlignment.Justify,
}

type Props = {
  spans: Span[]
  /** The text style of the line that contains the spans. */
  type: string
  /** Ignores bold, italics and colours, and only highlights links. */
  isPlain?: boolean
  /** Links look and act like plain text, for a card that is pressed as a whole. */
  isLinkless?: boolean
}

/** The styled pieces of one line of text, to be nested in a Text. */
export const Spans = ({ spans, type, isPlain, isLinkless }: Props) =>
  spans.map(({ text, url, color, ...marks }, i) => {
    const isLink = url !== undefined && !isLinkless
    const { bold, italic, underline, code } = isPlain ? ({} as typeof marks) : marks
    const classes = [
      type,
      bold && 'font-interExtraBold',
      italic && 'italic',
      underline && 'underline',
      code && 'bg-quiet',
      isLink && 'text-accentPrimary',
    ]
    return (
      <Text
        key={i}
        label={text}
        twClassName={classes.filter(Boolean).join(' ')}
        style={color && !isPlain && !isLink ? { color } : undefined}
        {...(isLink && { role: 'link', onPress: () => void openLink(url) })}
      />
    )
  })
