import { useState } from 'react'
import { ToastTypes } from '@/config/domain'
import { AppRoute } from '@/config/routes'
import { initGraphTask, rebuildGraphTask } from '@/data/graph/requests'
import { tellOutcome } from '@/data/toast/slice'
import { useAppDispatch } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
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
  const dispatch = useAppDispatch()
  const replace = useReplace()
  const make = useGraphTask()
  const [isBuilding, setBuilding] = useState(false)

  const build = async () => {
    setBuilding(true)
    // A graph that is built anew stands beneath the wizard, and need not stand there twice.
    const isBeneath = rebuilt !== undefined && isOpen(AppRoute.VISUALIZER)
    const open = ifStayed((graph: number) => (isBeneath ? navigate : replace)(AppRoute.VISUALIZER, { id: graph }))
    const plan = { addresses: addresses.join(), tokens: tokens.join(), from_ts: isWhole ? undefined : from_ts }
    const { id, error } = await make(
      rebuilt === undefined ? initGraphTask(plan) : rebuildGraphTask({ ...plan, graph_id: rebuilt }),
    )
    setBuilding(false)
    if (id) {
      analytics.event('gen_visualizer', { id })
      return open(id)
    }
    const text = error === 'error_low_credit' ? 'visualizer.error_low_credit' : 'build_visualizer.something_went_wrong'
    dispatch(tellOutcome({ type: ToastTypes.ERROR, message: strings(text), bottomMargin: 120 }))
  }
  return { build, isBuilding }
}
