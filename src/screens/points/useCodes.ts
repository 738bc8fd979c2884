import { ERewardError, type PromotionCodeInfo } from '@/data/user/records'
import { claimReward, getPromotionCodeInfo } from '@/data/user/requests'
import { useAppDispatch } from '@/data/useAppSelector'
import type { TextKey } from '@/i18n/strings'
import { analytics } from '@/platform/analytics'
import { outcomeOf } from '@/store/runner'

/** What the code brings, or the key of the text that says why it is refused. */
export type CodeAnswer = { info: PromotionCodeInfo; refusal?: undefined } | { info?: undefined; refusal: TextKey }

const refusals = Object.values(ERewardError)

/** Promotion codes and those of friends are looked up and claimed alike. */
export function useCodes() {
  const dispatch = useAppDispatch()
  const ask =
    (kind: typeof claimReward | typeof getPromotionCodeInfo) =>
    async (code: string): Promise<CodeAnswer> => {
      const first = await outcomeOf(dispatch(kind({ code })))
      const outcome = 'by' in first ? await outcomeOf(first.by) : first
      const isDone = outcome.as === 'done'
      analytics.event(isDone ? 'claim_code_success' : 'claim_code_failed')
      if (isDone) return { info: outcome.record ?? {} }
      const error = outcome.as === 'failed' && refusals.find((known) => known === outcome.error)
      return { refusal: `claim_reward.${error || ERewardError.NOT_EXIST}` }
    }
  return { lookUp: ask(getPromotionCodeInfo), claim: ask(claimReward) }
}
