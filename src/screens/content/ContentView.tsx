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
  /** A rich-content document, as the back end sends it. Nothing is shown for anything else. */
  content?: string
  /** One size, without bold, italics and colours: a short text inside a card. */
  isSmall?: boolean
}

/** A whole article. It is as wide as its place allows, with 16 points on either side. */
export function ContentView({ content, isSmall }: Props) {
  const tw = useClasses()
  const blocks = useMemo(() => blocksOf(readDocument(content) ?? []), [content])
  if (!blocks.length) return null
  return (
    <GestureHandlerRootView style={[tw('px-4'), { gap: isSmall ? 8 : 16 }]}>
      {blocks.map((block, i) => (
        // A picture lies above the text around it while it is enlarged.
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

/** A heading stands further from what comes before it. */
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
      // Only there can a selection run over several lines.
      return Platform.OS === 'ios' && !isSmall ? (
        <TextPage parts={block.parts} />
      ) : (
        <TextParts {...{ parts: block.parts, isSmall }} />
      )
  }
}
