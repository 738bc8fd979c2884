import { richStrings, type Wording } from '@/i18n/strings'
import { Text } from './Text'

type Props = {
  content: Wording
  value?: Record<string, string | number>
  /** Classes of the whole text, and of what stands in <bold>. */
  style?: string
  bold?: string
  /** A press on any bold part. */
  onPress?: () => void
}

/** A text with <bold> parts that can be pressed. */
export function Trans({ content, value, style, bold, onPress }: Props) {
  return (
    <Text twClassName={style}>
      {richStrings(content, value).map((span, place) =>
        span.bold ? (
          <Text key={place} twClassName={`${style ?? ''} ${bold ?? ''}`} role={onPress && 'link'} onPress={onPress}>
            {span.text}
          </Text>
        ) : (
          span.text
        ),
      )}
    </Text>
  )
}
