import { AppRoute } from '@/config/routes'
import { initGraphTask, rebuildGraphTask } from '@/data/graph/requests'
import { analytics } from '@/platform/analytics'
import { useGraphTask } from '@/screens/visualizer/useGraphTask'
import { ifStayed } from '@/ui/ifStayed'
import { isOpen, navigate } from '@/ui/navigation'
import { useReplace } from '@/ui/ownPage'
import type { Plan } from './plan'

/**
 * Has the graph built, or `rebuilt` built anew, and opens it in place of the wizard. It belongs to the wizard as a whole: who goes
 * back a step and returns must not pay again.
 */
export function useBuilding({ addresses, tokens, isWhole, from_ts }: Plan, rebuilt: number | undefined) {
  const replace = useReplace()
  const plan = { addresses: addresses.join(), tokens: tokens.join(), from_ts: isWhole ? undefined : from_ts }
  const { make, isMaking } = useGraphTask(plan)

  const build = async () => {
    // A graph that is built anew stands beneath the wizard, and need not stand there twice.
    const isBeneath = rebuilt !== undefined && isOpen(AppRoute.VISUALIZER)
    const open = ifStayed((graph: number) => (isBeneath ? navigate : replace)(AppRoute.VISUALIZER, { id: graph }))
    const id = await make(rebuilt === undefined ? initGraphTask(plan) : rebuildGraphTask({ ...plan, graph_id: rebuilt }))
    if (!id) return
    analytics.event('gen_visualizer', { id })
    open(id)
  }
  return { build, isBuilding: isMaking }
}
