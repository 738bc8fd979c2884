import { useWindowDimensions } from 'react-native'
import type { Part } from '@/data/richContent/blocks'
import { textPage } from '@/data/richContent/pages'
import { WebFrame } from '@/platform/webFrame'
import { openLink } from '@/screens/openLink'
import { largestText } from '@/ui/text/Text'
import { useAppColor } from '@/ui/theme/theme'
import { useKnownSize } from './sizes'

/** Text in a web view that is as high as the text. */
export function TextPage({ parts }: { parts: Part[] }) {
  const { contentPrimary: color, accentPrimary: linkColor } = useAppColor()
  const textScale = Math.min(useWindowDimensions().fontScale, largestText)
  const html = textPage(parts, { color, linkColor, textScale })
  const height = useKnownSize(html, 20)
  return (
    <WebFrame
      label=""
      source={{ html }}
      onMessage={({ type, value }) => type === 'height' && height.learn(Number(value))}
      onLeave={(url) => void openLink(url)}
      style={{ height: height.value }}
    />
  )
}
