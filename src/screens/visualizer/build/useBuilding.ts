import { AppRoute } from '@/config/routes'
import { initGraphTask, rebuildGraphTask } from '@/data/graph/requests'
import { analytics } from '@/platform/analytics'
import { useGraphTask } from '@/screens/visualizer/useGraphTask'
import { ifStayed } from '@/ui/ifStayed'
import { isOpen, navigate } from '@/ui/navigation'
import { useReplace } from '@/ui/ownPage'
import type { Plan } from './plan'

/**
 * Builds a graph, or rebuilds the one with the id `rebuilt`, and opens it in place of the wizard. Call this hook in the wizard,
 * not in its last step: going back a step would unmount the hook while it is building, and the user could pay twice.
 */
export function useBuilding({ addresses, tokens, isWhole, from_ts }: Plan, rebuilt: number | undefined) {
  const replace = useReplace()
  const plan = { addresses: addresses.join(), tokens: tokens.join(), from_ts: isWhole ? undefined : from_ts }
  const { make, isMaking } = useGraphTask(plan)

  const build = async () => {
    // When a graph is rebuilt, its page may still be open below the wizard. Then the app returns to that page.
    const isBeneath = rebuilt !== undefined && isOpen(AppRoute.VISUALIZER)
    const open = ifStayed((graph: number) => (isBeneath ? navigate : replace)(AppRoute.VISUALIZER, { id: graph }))
    const id = await make(rebuilt === undefined ? initGraphTask(plan) : rebuildGraphTask({ ...plan, graph_id: rebuilt }))
    if (!id) return
    analytics.event('gen_visualizer', { id })
    open(id)
  }
  return { build, isBuilding: isMaking }
}
