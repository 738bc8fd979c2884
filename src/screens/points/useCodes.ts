import { isRefusal } from '@/store/isRefusal'
import { ERewardError } from '@/data/user/records'
import { claimReward, getPromotionCodeInfo } from '@/data/user/requests'
import { useAppDispatch } from '@/data/useAppSelector'
import type { TextKey } from '@/i18n/strings'
import { analytics } from '@/platform/analytics'
import { endOf } from '@/store/runner'

const refusals = Object.values(ERewardError)

/** The message for a code that was not accepted. When no answer came, the code may still be valid. */
export function whyNoCode(error: string): TextKey {
  const known = refusals.find((refusal) => refusal === error)
  return known || isRefusal(error) ? `claim_reward.${known ?? ERewardError.NOT_EXIST}` : 'general.some_things_wrong'
}

/** Looks up and claims codes. Promotion codes and friends' referral codes work the same way. */
export function useCodes() {
  const dispatch = useAppDispatch()
  const ask = (kind: typeof claimReward | typeof getPromotionCodeInfo) => async (code: string) => {
    const end = await endOf(dispatch(kind({ code })))
    analytics.event(end?.as === 'done' ? 'claim_code_success' : 'claim_code_failed')
    return end
  }
  return { lookUp: ask(getPromotionCodeInfo), claim: ask(claimReward) }
}
