import { useMemo } from 'react'
import { type StyleProp, View, type ViewStyle } from 'react-native'
import { readDocument } from '@/data/richContent/document'
import { teaserOf } from '@/data/richContent/teaser'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { ContentPicture } from './ContentPicture'
import { alignments, Spans } from './Spans'

type Props = {
  /** A rich-content document, as the back end sends it. */
  content?: string
  /** How many lines of each paragraph are shown. */
  maxLines?: number
  isSmall?: boolean
  /** Replaces the padding of 16 points on either side. */
  style?: StyleProp<ViewStyle>
}

/** A preview of an article, for its card. */
export function Teaser({ content, maxLines, isSmall, style }: Props) {
  const items = useMemo(() => teaserOf(readDocument(content) ?? []), [content])
  const type = isSmall ? TextType.BodySmall : TextType.BodyMedium
  return (
    <View style={[{ paddingHorizontal: 16, gap: isSmall ? 4 : 8 }, style]}>
      {items.map((item, i) =>
        item.type === 'image' ? (
          <ContentPicture key={i} uri={item.url} />
        ) : (
          <Text key={i} numberOfLines={maxLines} twClassName={`${type} ${item.align ? alignments[item.align] : ''}`}>
            <Spans spans={item.spans} type={type} isLinkless />
          </Text>
        ),
      )}
    </View>
  )
}
