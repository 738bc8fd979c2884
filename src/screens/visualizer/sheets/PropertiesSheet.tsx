import { ScrollView } from 'react-native'
import { strings } from '@/i18n/strings'
import type { Control } from '@/screens/filter/FilterSheet'
import { buildAgain } from '@/screens/visualizer/buildAgain'
import { useGraphPage } from '@/screens/visualizer/graphPage'
import { Button } from '@/ui/press/Button'
import { DashedDivider } from '@/ui/cards/Divider'
import { Sheet } from '@/ui/sheets/Sheet'
import { Creator, Fact, GraphFacts } from './GraphFacts'

/** What the graph was built from. Only for its creator, who can rebuild it here. */
export function PropertiesSheet({ visible, onClose }: Control) {
  const graph = useGraphPage((state) => state.graph)
  if (!graph) return null
  const rebuild = () => {
    onClose()
    buildAgain(graph, true)
  }
  return (
    <Sheet
      visible={visible}
      onClose={onClose}
      title={strings('visualizer.visualizer_properties')}
      style={{ gap: 12, paddingTop: 0 }}
    >
      <ScrollView style={{ flexShrink: 1 }}>
        <GraphFacts graph={graph} />
        <DashedDivider />
        <Fact title={strings('visualizer.creator_address')}>
          <Creator creator={graph.creator} />
        </Fact>
      </ScrollView>
      <Button title={strings('visualizer.rebuild')} onPress={rebuild} />
    </Sheet>
  )
}
