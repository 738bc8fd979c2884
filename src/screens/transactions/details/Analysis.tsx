import { LinearGradient } from 'expo-linear-gradient'
import { View } from 'react-native'
import { EVtrAnalyseStatus, type TransactionDetail } from '@/data/targets/records'
import { strings } from '@/i18n/strings'
import { Chip } from '@/ui/cards/Chip'
import { Icon } from '@/ui/icons/Icon'
import { Image } from '@/ui/pictures/Image'
import { Images } from '@/ui/pictures/Images'
import { askInSheet } from '@/ui/sheets/askInSheet'
import { ComingSoonModal } from '@/ui/sheets/ComingSoonModal'
import { Spinner } from '@/ui/motion/Spinner'
import { Text, useIsTight } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { AppColors } from '@/ui/theme/palette'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'

const { COMPLETED, CANCELLED, FAILED } = EVtrAnalyseStatus

type Props = { analysis: TransactionDetail['analyse_data']; onOpen: (link: string) => void }

/** The service's analysis of a transaction, or the offer to request one. */
export function Analysis({ analysis, onOpen }: Props) {
  const tw = useClasses()
  const { iconPrimary } = useAppColor()
  const isTight = useIsTight()
  const { status, header, title, link } = analysis ?? {}
  const isMissing = status === undefined || status === FAILED || status === CANCELLED
  const isDone = status === COMPLETED
  const press = () => {
    if (isMissing) void askInSheet(ComingSoonModal)
    else if (link) onOpen(link)
  }
  const step = (text: string) => <Text type={TextType.BodyMediumBold} label={text} twClassName="text-accentPrimary" />
  return (
    <Touchable disabled={!isMissing && !isDone} onPress={press}>
      <LinearGradient
        colors={AppColors.relatedSignalLinear}
        locations={[0, 0.25]}
        start={{ x: 0, y: 0 }}
        end={{ x: 0.7, y: 1.2 }}
        style={tw('p-3 flex-row items-center gap-3 rounded-xl border border-line')}
      >
        {!isDone && <Image source={Images.imgVTRAiSymbol} twStyle="w-8 h-8" />}
        <View style={tw('flex-1 gap-1')}>
          {header ? <Text type={TextType.BodyMediumSemiBold} label={header} /> : null}
          <Text label={isMissing ? strings('transaction_detail.request_question') : title} />
          {isMissing && isTight && step(strings('transaction_detail.request'))}
          {isDone && (
            <View style={tw('flex-row items-center justify-between')}>
              {step(strings('signature_request.read_more'))}
              <Chip label={`${strings('transaction_detail.analyzed')} ${strings('notification.by')}`}>
                <Icon name="IconVTRSymbol" size={16} color={iconPrimary} />
              </Chip>
            </View>
          )}
        </View>
        {isMissing ? !isTight && step(strings('transaction_detail.request')) : !isDone && <Spinner />}
      </LinearGradient>
    </Touchable>
  )
}
