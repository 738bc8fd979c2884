import { useState } from 'react'
import { ToastTypes } from '@/config/domain'
import { AppRoute } from '@/config/routes'
import { getMyGraphList, initGraphTask, rebuildGraphTask } from '@/data/graph/requests'
import { showToastMessage } from '@/data/toast/slice'
import { useAppDispatch } from '@/data/useAppSelector'
import { getUserInfo } from '@/data/user/requests'
import { strings } from '@/i18n/strings'
import { analytics } from '@/platform/analytics'
import { outcomeOf } from '@/store/runner'
import { ifStayed } from '@/ui/ifStayed'
import { useReplace } from '@/ui/ownPage'
import type { Plan } from './plan'

/**
 * Has the graph built, or `rebuilt` built anew, and opens it in place of the wizard. It belongs to the wizard as a whole: who goes
 * back a step and returns must not pay again.
 */
export function useBuilding({ addresses, tokens, isWhole, from_ts }: Plan, rebuilt: number | undefined) {
  const dispatch = useAppDispatch()
  const replace = useReplace()
  const [isBuilding, setBuilding] = useState(false)

  const build = async () => {
    setBuilding(true)
    const open = ifStayed((id: number) => replace(AppRoute.VISUALIZER, { id }))
    const request = { addresses: addresses.join(), tokens: tokens.join(), from_ts: isWhole ? undefined : from_ts }
    const outcome = await outcomeOf(
      dispatch(rebuilt === undefined ? initGraphTask(request) : rebuildGraphTask({ ...request, graph_id: rebuilt })),
    )
    void dispatch(getUserInfo())
    setBuilding(false)
    if (outcome.as === 'done' && outcome.record) {
      analytics.event('gen_visualizer', { id: outcome.record })
      return open(outcome.record)
    }
    // Where the answer was lost, the graph may be there all the same: the user is to find it in his list.
    void dispatch(getMyGraphList())
    const isShort = outcome.as === 'failed' && outcome.error === 'error_low_credit'
    const message = strings(isShort ? 'visualizer.error_low_credit' : 'build_visualizer.something_went_wrong')
    dispatch(showToastMessage({ type: ToastTypes.ERROR, message, bottomMargin: 120 }))
  }
  return { build, isBuilding }
}
