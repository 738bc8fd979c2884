import { userInfoSelector } from '@/data/user/selectors'
import { useAppSelector } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { Icon } from '@/ui/icons/Icon'
import { askInSheet } from '@/ui/sheets/askInSheet'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'
import { PointsCard } from './PointsCard'
import { PromotionCodeSheet } from './PromotionCodeSheet'

/** The user's points, and a button for promotion codes. */
export function Balance({ isLoading }: { isLoading: boolean }) {
  const tw = useClasses()
  const { iconPrimary } = useAppColor()
  const { userInfo } = useAppSelector(userInfoSelector)
  const points = userInfo ? (userInfo.point ?? 0) : isLoading ? undefined : null
  return (
    <PointsCard title={strings('point.point_balance')} points={points} iconSize={28}>
      <Touchable
        aria-label={strings('claim_reward.claim_credit')}
        onPress={() => void askInSheet(PromotionCodeSheet)}
        style={tw('w-12 h-12 items-center justify-center rounded-lg bg-quiet')}
      >
        <Icon name="IconFillCoupon" color={iconPrimary} />
      </Touchable>
    </PointsCard>
  )
}
