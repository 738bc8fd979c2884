import { useMemo } from 'react'
import { Platform, View } from 'react-native'
import { GestureHandlerRootView } from 'react-native-gesture-handler'
import { type Block, blocksOf } from '@/data/richContent/blocks'
import { readDocument } from '@/data/richContent/document'
import { useClasses } from '@/ui/theme/theme'
import { ContentPicture } from './ContentPicture'
import { TextPage } from './TextPage'
import { isHeading, TextParts } from './TextParts'
import { TiktokVideo } from './TiktokVideo'
import { Tweet } from './Tweet'
import { YoutubeVideo } from './YoutubeVideo'

type Props = {
  /** A rich-content document from the back end. Anything else renders nothing. */
  content?: string
  /** For a short text inside a card: one text size, without bold, italics and colours. */
  isSmall?: boolean
}

/** A whole article, with 16 points of padding on either side. */
export function ContentView({ content, isSmall }: Props) {
  const tw = useClasses()
  const blocks = useMemo(() => blocksOf(readDocument(content) ?? []), [content])
  if (!blocks.length) return null
  return (
    <GestureHandlerRootView style={[tw('px-4'), { gap: isSmall ? 8 : 16 }]}>
      {blocks.map((block, i) => (
        // An enlarged picture must cover the text around it.
        <View
          key={i}
          style={{ marginTop: i && !isSmall && beginsSubject(block) ? 8 : 0, zIndex: block.type === 'image' ? 1 : 0 }}
        >
          <BlockView block={block} isSmall={isSmall} />
        </View>
      ))}
    </GestureHandlerRootView>
  )
}

/** Headings get more space above them. */
const beginsSubject = (block: Block) => block.type === 'text' && isHeading(block.parts[0]!)

function BlockView({ block, isSmall }: { block: Block; isSmall?: boolean }) {
  switch (block.type) {
    case 'image':
      return <ContentPicture uri={block.url} isZoomable />
    case 'tweet':
      return <Tweet url={block.url} />
    case 'tiktok':
      return <TiktokVideo id={block.id} />
    case 'youtube':
      return <YoutubeVideo key={block.id} {...block} />
    default:
      // On iOS, text can only be selected across several lines in a web view.
      return Platform.OS === 'ios' && !isSmall ? (
        <TextPage parts={block.parts} />
      ) : (
        <TextParts {...{ parts: block.parts, isSmall }} />
      )
  }
}
