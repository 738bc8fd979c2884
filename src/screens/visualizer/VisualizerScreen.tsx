import { type RouteProp, useIsFocused, useRoute } from '@react-navigation/native'
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { AppRoute, type RouteParams } from '@/config/routes'
import { OnchainGraphStatus, type ReadGraph } from '@/data/graph/records'
import { getGraphDetails } from '@/data/graph/requests'
import { isRefusal } from '@/store/isRefusal'
import { currentLanguage } from '@/i18n/language'
import { strings } from '@/i18n/strings'
import { shareSheet } from '@/platform/share'
import { useAnswer } from '@/store/useRequest'
import { HeaderView } from '@/ui/pages/HeaderView'
import { IconButton } from '@/ui/press/IconButton'
import { FailedView } from '@/ui/lists/FailedView'
import { useReplace } from '@/ui/ownPage'
import { Spinner } from '@/ui/motion/Spinner'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { usePolling } from '@/ui/usePolling'
import { BottomBar } from './BottomBar'
import { GraphFrame } from './GraphFrame'
import { GraphPage, GraphPageContext, useGraphPage, useGraphView } from './graphPage'
import { NothingDrawn } from './NothingDrawn'
import { About } from './sheets/About'
import { EdgeSheet } from './sheets/EdgeSheet'
import { NodeSheet } from './sheets/NodeSheet'
import { PnlOverview } from './sheets/PnlOverview'
import { linkTo, readLinkParams } from './view'

const POLL_MS = 5000
const { INIT, PENDING, COMPLETED } = OnchainGraphStatus

/** A fund-flow graph: who has sent how much to whom. */
export function VisualizerScreen() {
  const { params } = useRoute<RouteProp<RouteParams, 'VISUALIZER'>>()
  const { id, addresses, tokens } = params ?? {}
  const replace = useReplace()
  const isGraph = Number(id) > 0
  useEffect(() => {
    if (!isGraph) replace(AppRoute.BUILD_VISUALIZER, { addresses, tokens })
    // oxlint-disable-next-line react/exhaustive-deps -- Replaces the page once, not again when other values change.
  }, [isGraph])
  // If a link opens the page again with other parameters, the new `key` mounts it anew.
  return isGraph ? <OpenGraph key={JSON.stringify(params)} id={Number(id)} params={params} /> : null
}

function OpenGraph({ id, params }: { id: number; params: RouteParams['VISUALIZER'] }) {
  const tw = useClasses()
  const [page] = useState(() => new GraphPage(readLinkParams(params)))
  const { record: graph, failed, ask, renew } = useAnswer(getGraphDetails, { graph_id: id })
  const replace = useReplace()
  useEffect(() => {
    if (graph) page.take(graph)
  }, [page, graph])
  const isBuilding = graph?.status === INIT || graph?.status === PENDING
  usePolling(renew, POLL_MS, useIsFocused() && isBuilding)
  const isRefused = !graph && isRefusal(failed)
  useEffect(() => {
    if (isRefused) replace(AppRoute.NOT_FOUND)
    // oxlint-disable-next-line react/exhaustive-deps -- Replaces the page once, not again when other values change.
  }, [isRefused])

  return (
    <GraphPageContext value={page}>
      <SafeAreaView edges={['top']} style={tw('flex-1 bg-card')}>
        <HeaderView title={strings('visualizer.title')}>
          <ShareButton id={id} />
        </HeaderView>
        <View style={tw('flex-1 bg-page')}>
          {!graph && failed && !isRefused ? <FailedView onRetry={ask} /> : <GraphFrame />}
          {graph && <NothingDrawn graph={graph} />}
          {graph && <Progress graph={graph} />}
          {graph && graph.status !== INIT && (
            <View pointerEvents="box-none" style={tw('absolute flex-row flex-wrap gap-2 left-4 right-4 top-3')}>
              <About graph={graph} />
              <PnlOverview />
            </View>
          )}
        </View>
        {graph && graph.status !== INIT && <BottomBar />}
      </SafeAreaView>
      <NodeSheet />
      <EdgeSheet />
    </GraphPageContext>
  )
}

function ShareButton({ id }: { id: number }) {
  const view = useGraphView()
  const whole = useGraphPage((state) => state.whole)
  const share = () => void shareSheet.text(linkTo(id, currentLanguage(), view, whole))
  return <IconButton icon="IconLineShare" label={strings('general.share')} onPress={share} />
}

/** The progress of building the graph, or the message that it has failed. */
function Progress({ graph: { status, notes, edge_list } }: { graph: ReadGraph }) {
  const tw = useClasses()
  if (status === INIT) {
    return (
      <View style={[StyleSheet.absoluteFill, tw('items-center justify-center bg-page')]}>
        <Spinner icon="IconSpinner" size={50} />
        <Text type={TextType.BodyLarge} label={strings('visualizer.initing_graph')} twClassName="mt-4 text-center" />
      </View>
    )
  }
  const isBuilding = status === PENDING
  if (!isBuilding && (status === COMPLETED || !edge_list.length)) return null
  const [inverse, color] = ['text-inverse', 'bg-inverse']
  return (
    <View role="status" style={tw(`absolute px-4 h-10 flex-row items-center gap-2 rounded ${color} left-4 right-4 bottom-3`)}>
      {isBuilding && <Spinner size={18} color={tw(inverse).color} />}
      <Text
        label={isBuilding ? notes[0] : strings('visualizer.build_failed')}
        numberOfLines={1}
        twClassName={`shrink ${inverse}`}
      />
    </View>
  )
}
