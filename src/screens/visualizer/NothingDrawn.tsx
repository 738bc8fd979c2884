import { StyleSheet, View } from 'react-native'
import { type GraphDetail, OnchainGraphStatus } from '@/data/graph/records'
import { strings } from '@/i18n/strings'
import { NoMatches } from '@/screens/filter/NoMatches'
import { Button } from '@/ui/press/Button'
import { EmptyView } from '@/ui/pages/EmptyView'
import { Icon } from '@/ui/icons/Icon'
import { useClasses } from '@/ui/theme/theme'
import { buildAgain } from './buildAgain'
import { useGraphPage, useIsCreator, useGraphStore } from './graphPage'

const { INIT, PENDING, COMPLETED } = OnchainGraphStatus

/** Covers a graph without any transfers. It says why the graph is empty, and offers to reset the filter or build again. */
export function NothingDrawn({ graph }: { graph: GraphDetail }) {
  const tw = useClasses()
  const { showAll } = useGraphStore()
  const isFilteredOut = useGraphPage(({ filtered }) => filtered !== undefined && !filtered.edge_list.length)
  const isBuilding = graph.status === INIT || graph.status === PENDING
  const isEmpty = !graph.edge_list.length
  if (isBuilding || !(isEmpty || isFilteredOut)) return null
  return (
    <View style={[StyleSheet.absoluteFill, tw('bg-page')]}>
      {isEmpty ? (
        <Empty graph={graph} hasFailed={graph.status !== COMPLETED} />
      ) : (
        <NoMatches message={strings('token_page.no_transaction_description')} onReset={showAll} />
      )}
    </View>
  )
}

function Empty({ graph, hasFailed }: { graph: GraphDetail; hasFailed: boolean }) {
  const isCreator = useIsCreator()
  return (
    <EmptyView
      message={strings(hasFailed ? 'visualizer.build_failed' : 'token_page.no_transaction_description')}
      picture={hasFailed ? <Icon name="IconXMarkCircleRed" size={32} /> : undefined}
    >
      <Button
        title={strings(isCreator ? 'visualizer.rebuild' : 'visualizer.copy_properties')}
        size="small"
        tone="quiet"
        onPress={() => buildAgain(graph, isCreator)}
      />
    </EmptyView>
  )
}
