import { AppRoute } from '@/config/routes'
import type { GraphDetail } from '@/data/graph/records'
import { navigate } from '@/ui/navigation'

type Built = Pick<GraphDetail, 'graph_id' | 'address_list' | 'token_list' | 'from_ts'>

/** Opens the wizard with what a graph was built from: to build just this one anew, which only its creator may, or another like it. */
export function buildAgain({ graph_id, address_list, token_list, from_ts }: Built, isRebuild: boolean) {
  const plan = { addresses: address_list.join(), tokens: token_list.join() }
  navigate(AppRoute.BUILD_VISUALIZER, isRebuild ? { ...plan, from_ts, isRebuild, graphId: graph_id } : plan)
}
