import { Text } from '@/ui/Text'
export const ContentView = ({ content }: { content: string }) => {
  const words: string[] = []
  try {
    JSON.parse(content, (k, v) => {
      if (k === 'text') words.push(v)
      return v
    })
  } catch {}
  return <Text>{words.join(' ')}</Text>
}
