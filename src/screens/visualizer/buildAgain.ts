import { AppRoute } from '@/config/routes'
import type { GraphDetail } from '@/data/graph/records'
import { navigate } from '@/ui/navigation'

type Built = Pick<GraphDetail, 'graph_id' | 'address_list' | 'token_list' | 'from_ts'>

/**
 * Opens the wizard with the addresses and tokens of a graph, to build a similar one. `isRebuild` rebuilds the graph itself, which
 * only its creator may do.
 */
export function buildAgain({ graph_id, address_list, token_list, from_ts }: Built, isRebuild: boolean) {
  const plan = { addresses: address_list.join(), tokens: token_list.join() }
  navigate(AppRoute.BUILD_VISUALIZER, isRebuild ? { ...plan, from_ts, isRebuild, graphId: graph_id } : plan)
}
