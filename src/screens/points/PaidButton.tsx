import { useState } from 'react'
import { View } from 'react-native'
import { AppRoute } from '@/config/routes'
import { getUserInfo } from '@/data/user/requests'
import { userInfoSelector } from '@/data/user/selectors'
import { useAppDispatch, useAppSelector } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { Icon, type IconName } from '@/ui/icons/Icon'
import { navigate } from '@/ui/navigation'
import { PointButton } from '@/ui/PointButton'
import { Text } from '@/ui/Text'
import { TextType } from '@/ui/TextType'
import { AppColors } from '@/ui/theme/palette'
import { useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/Touchable'
import { usePolling } from '@/ui/usePolling'
import { VtrPoint } from '@/ui/VtrPoint'

const LOOK_MS = 5000

type Payment = { isBusy: boolean; pay: () => void }

/** What is paid for runs once at a time. Keep it where it outlives the button, so that nobody who opens its sheet again pays twice. */
export function usePayment(work: () => Promise<unknown>): Payment {
  const [isBusy, setBusy] = useState(false)
  const run = async () => {
    setBusy(true)
    await work().finally(() => setBusy(false))
  }
  return { isBusy, pay: () => void (isBusy || run()) }
}

type Props = {
  title: string
  /** In points. */
  price: number | undefined
  icon?: IconName
  payment: Payment
  disabled?: boolean
  /** Called before the page on which points are earned opens. */
  onLeave?: () => void
}

/**
 * The button of what is paid for with points, under the user's balance. While that is too low it cannot be pressed; points
 * that are earned meanwhile are noticed.
 */
export function PaidButton({ title, price = 0, icon, payment, disabled, onLeave }: Props) {
  const tw = useClasses()
  const dispatch = useAppDispatch()
  const balance = useAppSelector((state) => userInfoSelector(state).userInfo?.point)
  usePolling(() => void dispatch(getUserInfo()), LOOK_MS)
  const isPoor = balance !== undefined && balance < price // What is not known yet counts as enough: the back end refuses.
  return (
    <View style={tw('gap-3')}>
      <View style={tw('flex-row items-center justify-between')}>
        <Text label={strings('point.point_balance')} twClassName="text-contentSecondary dark:text-contentDarkSecondary" />
        <VtrPoint numberOfPoint={balance} pointTextStyle={TextType.BodyMediumBold} />
      </View>
      <PointButton
        title={title}
        point={price}
        icon={icon}
        disabled={disabled || isPoor}
        isLoading={payment.isBusy}
        onPress={payment.pay}
      />
      {isPoor && <NotEnoughPoints onLeave={onLeave} />}
    </View>
  )
}

function NotEnoughPoints({ onLeave }: Pick<Props, 'onLeave'>) {
  const tw = useClasses()
  return (
    <Touchable
      onPress={() => {
        onLeave?.()
        navigate(AppRoute.MY_POINTS)
      }}
      style={tw('p-3 flex-row items-center gap-2 rounded-lg bg-negativeSecondary')}
    >
      <Icon name="IconFullColorVTRPoint" size={16} />
      <Text label={strings('point.not_enough_points')} numberOfLines={1} twClassName="flex-1 text-negativePrimary" />
      <Text type={TextType.BodyMediumBold} label={strings('point.earn_more')} />
      <Icon name="IconChevronRight" size={16} color={AppColors.negativePrimary} />
    </Touchable>
  )
}
