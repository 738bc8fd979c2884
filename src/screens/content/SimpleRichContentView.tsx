import { Text } from '@/ui/Text'
export const SimpleRichContentView = ({ content }: { content: string }) => {
  const words: string[] = []
  try {
    JSON.parse(content, (k, v) => {
      if (k === 'text') words.push(v)
      return v
    })
  } catch {}
  return <Text numberOfLines={5}>{words.join(' ')}</Text>
}
