import { richStrings, type Wording } from '@/i18n/strings'
import { Text } from './Text'

type Props = {
  content: Wording
  value?: Record<string, string | number>
  /** Classes for the whole text, and for the parts in <bold>. */
  style?: string
  bold?: string
  /** Called when the user presses any bold part. */
  onPress?: () => void
}

/** A translated text with <bold> parts that can be pressed. */
export function Trans({ content, value, style, bold, onPress }: Props) {
  return (
    <Text twClassName={style}>
      {richStrings(content, value).map((span, index) =>
        span.bold ? (
          <Text key={index} twClassName={`${style ?? ''} ${bold ?? ''}`} role={onPress && 'link'} onPress={onPress}>
            {span.text}
          </Text>
        ) : (
          span.text
        ),
      )}
    </Text>
  )
}
