import { View } from 'react-native'
import { pricingSelector } from '@/data/general/selectors'
import { useAppSelector } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { Icon } from '@/ui/icons/Icon'
import { Image } from '@/ui/pictures/Image'
import { Images } from '@/ui/pictures/Images'
import { Text, useIsTight } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'
import { VtrPoint } from '@/ui/cards/VtrPoint'
import type { alertKinds } from './kinds'
import { SetAlertIcon } from './SetAlertIcon'

type Props = {
  kind: (typeof alertKinds)[number]
  /** The user already has this alert, and can have only one of its kind. */
  isCreated?: boolean
  /** On a page, the card needs another background colour than in a sheet. */
  isOnPage?: boolean
  onPress: () => void
}

/** A kind of alert that the user can have, and what it costs. */
export function KindCard({ kind, isCreated, isOnPage, onPress }: Props) {
  const tw = useClasses()
  const { iconSecondary } = useAppColor()
  const { titleKey, descriptionKey, picture, isPremium } = kind
  const price = useAppSelector(pricingSelector)?.alert_pricing
  const surface = isOnPage ? 'bg-card' : 'bg-quiet'
  const isTight = useIsTight()
  const cost = !isPremium && price ? <VtrPoint numberOfPoint={price} /> : null
  return (
    <Touchable onPress={onPress} style={tw(`p-3 gap-3 rounded-xl flex-row items-center ${surface}`)}>
      <Image source={Images[picture]} twStyle="w-12 h-12" />
      <View style={tw('flex-1')}>
        <Text type={TextType.HeadingMedium} label={strings(titleKey)} />
        <Text type={TextType.BodySmall} label={strings(descriptionKey)} twClassName="text-secondary" />
        {isTight && cost}
      </View>
      {!isTight && cost}
      {isCreated ? <SetAlertIcon edited /> : <Icon name="IconArrowRight" color={iconSecondary} />}
    </Touchable>
  )
}
