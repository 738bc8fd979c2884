import { useState } from 'react'
import { View } from 'react-native'
import { AppRoute } from '@/config/routes'
import { useAppDispatch, useAppSelector } from '@/data/useAppSelector'
import { getGlobalConfig } from '@/data/general/requests'
import { getUserInfo } from '@/data/user/requests'
import { userInfoSelector } from '@/data/user/selectors'
import { strings } from '@/i18n/strings'
import { useRequest } from '@/store/useRequest'
import { Icon } from '@/ui/icons/Icon'
import { navigate } from '@/ui/navigation'
import { PointButton } from '@/ui/press/PointButton'
import { closeQuestions } from '@/ui/sheets/askInSheet'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'
import { usePolling } from '@/ui/usePolling'
import { VtrPoint } from '@/ui/cards/VtrPoint'

const POLL_MS = 5000

type Props = {
  title: string
  /** In points. Undefined until the back end has sent it; 0 is a valid price. */
  price: number | undefined
  disabled?: boolean
  /** The button is disabled until the returned promise has settled. */
  onPress: () => unknown
  /** The user has started the action, then closed and opened the sheet again, and the action is still running. */
  isUnderWay?: boolean
  /** Closes the caller's own sheet before the points page opens. */
  onLeave?: () => void
}

/**
 * A button for an action that costs points, below the user's balance. It only works once the price is shown. The balance is
 * polled, because the user may earn points meanwhile. While it is unknown the button works, and the back end refuses if there are
 * too few points.
 */
export function PaidAction({ title, price, disabled, onPress, isUnderWay = false, onLeave }: Props) {
  const tw = useClasses()
  const dispatch = useAppDispatch()
  const [isBusy, setBusy] = useState(false)
  const balance = useAppSelector((state) => userInfoSelector(state).userInfo?.point)
  usePolling(() => void dispatch(getUserInfo()), POLL_MS)
  const isShort = balance !== undefined && price !== undefined && balance < price
  const act = async () => {
    setBusy(true)
    await onPress()
    setBusy(false)
  }
  return (
    <View style={tw('gap-3')}>
      <View style={tw('flex-row items-center justify-between gap-3')}>
        <Text label={strings('point.point_balance')} twClassName="text-secondary" />
        <VtrPoint numberOfPoint={balance} pointTextStyle={TextType.BodyMediumBold} />
      </View>
      <PointButton
        title={title}
        point={price}
        disabled={disabled || isShort}
        isLoading={isBusy || isUnderWay || price === undefined}
        onPress={() => void act()}
      />
      {price === undefined && <PriceQuestion />}
      {isShort && <NotEnoughPoints onLeave={onLeave} />}
    </View>
  )
}

/** Polls the prices while it is mounted. */
function PriceQuestion() {
  const { renew } = useRequest(getGlobalConfig)
  usePolling(renew, POLL_MS)
  return null
}

/** Opens the page on which points are earned. */
function NotEnoughPoints({ onLeave }: Pick<Props, 'onLeave'>) {
  const tw = useClasses()
  const { iconPrimary } = useAppColor()
  const earn = () => {
    closeQuestions()
    onLeave?.()
    navigate(AppRoute.MY_POINTS)
  }
  return (
    <Touchable onPress={earn} style={tw('h-10 px-3 flex-row items-center gap-2 rounded-lg bg-negativeSecondary')}>
      <Icon name="IconFullColorVTRPoint" size={16} />
      <Text label={strings('point.not_enough_points')} numberOfLines={1} twClassName="flex-1 text-negativePrimary" />
      <Text type={TextType.BodyMediumBold} label={strings('point.earn_more')} />
      <Icon name="IconArrowRight" size={16} color={iconPrimary} />
    </Touchable>
  )
}
