import { isRefusal } from '@/store/isRefusal'
import { ERewardError } from '@/data/user/records'
import { claimReward, getPromotionCodeInfo } from '@/data/user/requests'
import { useAppDispatch } from '@/data/useAppSelector'
import type { TextKey } from '@/i18n/strings'
import { analytics } from '@/platform/analytics'
import { endOf } from '@/store/runner'

const refusals = Object.values(ERewardError)

/** Why a code brings nothing. When no answer came, nobody knows whether it would. */
export function whyNoCode(error: string): TextKey {
  const known = refusals.find((refusal) => refusal === error)
  return known || isRefusal(error) ? `claim_reward.${known ?? ERewardError.NOT_EXIST}` : 'general.some_things_wrong'
}

/** Promotion codes and those of friends are looked up and claimed alike. */
export function useCodes() {
  const dispatch = useAppDispatch()
  const ask = (kind: typeof claimReward | typeof getPromotionCodeInfo) => async (code: string) => {
    const end = await endOf(dispatch(kind({ code })))
    analytics.event(end?.as === 'done' ? 'claim_code_success' : 'claim_code_failed')
    return end
  }
  return { lookUp: ask(getPromotionCodeInfo), claim: ask(claimReward) }
}
