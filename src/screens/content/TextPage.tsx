import { useWindowDimensions } from 'react-native'
import type { Part } from '@/data/richContent/blocks'
import { textPage } from '@/data/richContent/pages'
import { WebFrame } from '@/platform/webFrame'
import { openLink } from '@/screens/openLink'
import { largestText } from '@/ui/text/Text'
import { useAppColor } from '@/ui/theme/theme'
import { useLearned } from './sizes'

/** A text in a web view of its own height. */
export function TextPage({ parts }: { parts: Part[] }) {
  const { contentPrimary: color, accentPrimary: linkColor } = useAppColor()
  const textScale = Math.min(useWindowDimensions().fontScale, largestText)
  const html = textPage(parts, { color, linkColor, textScale })
  const height = useLearned(html, 20)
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
