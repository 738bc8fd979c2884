import { View } from 'react-native'
import type { SignalGraph } from '@/data/signals/records'
import { strings } from '@/i18n/strings'
import { GraphCard } from '@/screens/graphs/GraphCard'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'

/** The fund-flow graph that was drawn for a signal. */
export function RelatedGraph({ graph }: { graph?: SignalGraph }) {
  const tw = useClasses()
  if (!graph?.graph_id) return null
  const { graph_id, graph_thumbnail_url: thumbnail_url, title, sync_time: update_time } = graph
  return (
    <View style={tw('gap-3')}>
      <Text role="heading" type={TextType.BodyLargeBold} label={strings('token_page.related_visualizers')} />
      <GraphCard graph={{ graph_id, thumbnail_url, title, update_time, from_ts: 0 }} style={tw('bg-quiet')} />
    </View>
  )
}
