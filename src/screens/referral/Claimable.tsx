import { ToastTypes } from '@/config/toastTypes'
import { tellOutcome } from '@/data/toast/slice'
import type { ReferralInfo } from '@/data/user/records'
import { claimReferralReward } from '@/data/user/requests'
import { isLoadingClaimReferralRewardSelector } from '@/data/user/selectors'
import { useAppDispatch, useAppSelector } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { PointsCard } from '@/screens/points/PointsCard'
import { outcomeOf } from '@/store/runner'
import { Button } from '@/ui/Button'

/** The points that friends have brought and that are still to be claimed. */
export function Claimable({ info, isLoading }: { info?: ReferralInfo; isLoading: boolean }) {
  const dispatch = useAppDispatch()
  const isClaiming = useAppSelector(isLoadingClaimReferralRewardSelector)
  const claim = async () => {
    const { as } = await outcomeOf(dispatch(claimReferralReward()))
    if (as === 'dropped') return // An earlier one is under way, and tells how it ends.
    const [type, key] = as === 'done' ? ([ToastTypes.SUCCESS, 'success'] as const) : ([ToastTypes.ERROR, 'fail'] as const)
    dispatch(tellOutcome({ type, message: strings(`referral.claim_referral_reward_${key}`) }))
  }
  return (
    <PointsCard
      title={strings('referral.points_claimable')}
      points={info ? info.total_claimable_point : isLoading ? undefined : null}
      iconSize={24}
    >
      <Button
        size="small"
        title={strings('point.claim')}
        disabled={!info?.total_claimable_point}
        isLoading={isClaiming}
        onPress={() => void claim()}
      />
    </PointsCard>
  )
}
