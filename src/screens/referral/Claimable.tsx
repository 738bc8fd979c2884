import type { ReferralInfo } from '@/data/user/records'
import { claimReferralReward } from '@/data/user/requests'
import { isLoadingClaimReferralRewardSelector } from '@/data/user/selectors'
import { useAppSelector } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { PointsCard } from '@/screens/points/PointsCard'
import { useSubmit } from '@/screens/useSubmit'
import { Button } from '@/ui/press/Button'

/** The points for invited friends that the user has not claimed yet. */
export function Claimable({ info, isLoading }: { info?: ReferralInfo; isLoading: boolean }) {
  const { submit } = useSubmit()
  const isClaiming = useAppSelector(isLoadingClaimReferralRewardSelector)
  const claim = () =>
    submit(claimReferralReward(), {
      done: () => strings('referral.claim_referral_reward_success'),
      failed: () => strings('referral.claim_referral_reward_fail'),
    })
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
