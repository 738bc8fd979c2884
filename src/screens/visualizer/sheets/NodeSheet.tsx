import { View } from 'react-native'
import { type GraphVertex, OnchainGraphStatus, OnchainGraphVertexStatus } from '@/data/graph/records'
import { expandGraphTask } from '@/data/graph/requests'
import { strings } from '@/i18n/strings'
import { useSubmit } from '@/screens/useSubmit'
import { Button } from '@/ui/press/Button'
import { EmptyView } from '@/ui/pages/EmptyView'
import { IconButton } from '@/ui/press/IconButton'
import { Icon } from '@/ui/icons/Icon'
import { Sheet } from '@/ui/sheets/Sheet'
import { Text } from '@/ui/text/Text'
import { AppColors } from '@/ui/theme/palette'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { useGraphPage, useIsCreator, useGraphStore } from '@/screens/visualizer/graphPage'
import { AddressBox } from './AddressBox'
import { tokensOfNode, transfersOfNode } from './flow'
import { FlowTabs } from './FlowTabs'
import { useLast } from './useLast'

const { COMPLETED, PENDING, SKIPPED_SPECIAL } = OnchainGraphVertexStatus

/** An address of the graph, with its balances and transfers. */
export function NodeSheet() {
  const page = useGraphStore()
  const chosen = useGraphPage((state) => (state.chosen?.kind === 'node' ? state.chosen.id : undefined))
  const address = useLast(chosen) ?? ''
  const isAway = useGraphPage((state) => address in state.hidden)
  const hide = (isHidden: boolean) => page.hide(address, isHidden)
  return (
    <Sheet
      visible={chosen !== undefined}
      onClose={() => page.update({ chosen: undefined })}
      title={strings('visualizer.node_transactions')}
      corner={<IconButton icon="IconFillEyeSlash" label={strings('spoken.conceal')} onPress={() => hide(true)} />}
      style={{ padding: 0, paddingBottom: 0 }}
    >
      <Node key={address} address={address} isAway={isAway} onShow={() => hide(false)} />
    </Sheet>
  )
}

function Node({ address, isAway, onShow }: { address: string; isAway: boolean; onShow: () => void }) {
  const tw = useClasses()
  const { iconPrimary } = useAppColor()
  const graph = useGraphPage((state) => state.graph)
  const filtered = useGraphPage((state) => state.filtered)
  const vertex = graph?.vertex_dict[address]
  const isDone = vertex?.status === COMPLETED
  return (
    <>
      <View style={tw('m-4 mb-2 flex-row rounded-lg bg-quiet')}>
        <AddressBox title={strings('visualizer.address')} address={address} owner={vertex ?? {}} />
      </View>
      {isAway ? (
        <View style={{ height: 240 }}>
          <EmptyView
            message={strings('visualizer.node_hidden')}
            picture={<Icon name="IconFillEyeSlash" size={48} color={iconPrimary} />}
          >
            <Button size="small" tone="quiet" title={strings('visualizer.show')} onPress={onShow} />
          </EmptyView>
        </View>
      ) : isDone ? (
        <FlowTabs
          subject={{ kind: 'node', id: address }}
          tokens={tokensOfNode(graph!, address)}
          balances={vertex.balances}
          transfersOf={(token) => transfersOfNode((filtered ?? graph!).edge_list, address, token)}
        />
      ) : (
        <Unknown address={address} vertex={vertex} />
      )}
    </>
  )
}

/** An address whose transfers have not been loaded into the graph. The graph's creator can load them. */
function Unknown({ address, vertex }: { address: string; vertex: GraphVertex | undefined }) {
  const tw = useClasses()
  const { iconPrimary } = useAppColor()
  const graph = useGraphPage((state) => state.graph)
  const isCreator = useIsCreator()
  const { submit, isSubmitting } = useSubmit()
  const isSpecial = vertex?.status === SKIPPED_SPECIAL
  const text = vertex && warningOf(vertex)

  const expand = () =>
    submit(expandGraphTask({ graph_id: graph!.graph_id, addresses: address }), {
      failed: () => strings('build_visualizer.something_went_wrong'),
    })
  return (
    <View style={tw('px-4 pb-6 gap-4')}>
      <View style={{ height: 180 }}>
        <EmptyView
          message={vertex ? strings(isSpecial ? 'visualizer.node_special' : 'visualizer.node_pending') : ''}
          picture={
            <Icon
              name={isSpecial ? 'IconXMarkCircle' : 'IconTriangleWarningMark'}
              size={isSpecial ? 40 : 48}
              color={iconPrimary}
            />
          }
        />
      </View>
      {isCreator && !isSpecial && (
        <>
          {text ? (
            <View style={[tw('p-3 rounded-lg'), { backgroundColor: `${AppColors.criticalPrimary}33` }]}>
              <Text label={text} />
            </View>
          ) : null}
          <Button
            title={strings('visualizer.start_loading')}
            disabled={!text}
            isLoading={isSubmitting || graph?.status !== OnchainGraphStatus.COMPLETED}
            onPress={() => void expand()}
          />
        </>
      )}
    </View>
  )
}

/** Warns how much the address would add to the graph. */
function warningOf({ status, estimated_txn_count: nodes, oversize_txn: transaction, oversize_neighbor: neighbors }: GraphVertex) {
  if (status === PENDING) return nodes ? strings('visualizer.add_node_desc', { nodes }) : ''
  if (transaction && neighbors) return strings('visualizer.overlevel_oversize_desc', { transaction, neighbors })
  if (neighbors) return strings('visualizer.overlevel_node_desc', { neighbors })
  return transaction ? strings('visualizer.oversize_node_desc', { transaction }) : ''
}
