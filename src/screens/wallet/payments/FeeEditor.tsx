import { View } from 'react-native'
import { useAppSelector } from '@/data/useAppSelector'
import { formatNumberWithCommas } from '@/i18n/numbers'
import { strings } from '@/i18n/strings'
import { renderFee } from '@/lib/amounts'
import { Button } from '@/ui/press/Button'
import { IconButton } from '@/ui/press/IconButton'
import type { IconName } from '@/ui/icons/Icon'
import { askInSheet } from '@/ui/sheets/askInSheet'
import { NoticeSheet } from '@/ui/sheets/NoticeSheet'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import type { Fee } from '@/wallet/chains/ChainFamily'
import type { Confirmation } from '@/wallet/payments/Confirmation'
import { useFee } from './useConfirmation'

/** Changes the fee of a payment step by step. Only "Save" keeps it. */
export function FeeEditor({ confirmation, onDone }: { confirmation: Confirmation; onDone: () => void }) {
  const tw = useClasses()
  const { chainId, ticker } = confirmation
  const { fee, cost = '0' } = useFee(confirmation)
  const safePrice = useAppSelector(({ general }) => general.gasPrices[chainId]?.gasPriceData?.safe_gas_price)
  if (!fee) return null
  const { gasLimit, gasPrice } = fee
  const leave = () => {
    confirmation.dropEdit()
    onDone()
  }
  const save = () => {
    confirmation.saveFee()
    onDone()
  }
  const step = (field: keyof Fee) => (direction: 1 | -1) => confirmation.stepFee(field, direction)

  return (
    <View style={tw('gap-4')}>
      <View style={tw('flex-row items-center gap-3')}>
        <IconButton icon="IconArrowLeft" label={strings('spoken.back')} onPress={leave} />
        <Text role="heading" type={TextType.HeadingLarge} label={strings('transaction.edit_priority')} />
      </View>
      <View>
        <Text type={TextType.BodyMedium} label={strings('transaction.est_gas_fee')} twClassName="text-secondary" />
        <Text type={TextType.DisplaySmall} label={`${formatNumberWithCommas(renderFee(cost))} ${ticker}`} />
      </View>
      <Stepper name="gas_limit" value={formatNumberWithCommas(gasLimit)} onStep={step('gasLimit')} />
      <View style={tw('gap-1')}>
        <Stepper
          name="gas_price"
          value={`${formatNumberWithCommas(gasPrice)} ${strings('transaction.gwei')}`}
          onStep={step('gasPrice')}
        />
        {Number(gasPrice) < Number(safePrice) && (
          <Text
            role="alert"
            type={TextType.BodySmall}
            label={strings('transaction.error_gas_price_low')}
            twClassName="text-negativePrimary"
          />
        )}
      </View>
      <Button title={strings('transaction.save')} onPress={save} />
    </View>
  )
}

type StepperProps = { name: 'gas_limit' | 'gas_price'; value: string; onStep: (direction: 1 | -1) => void }

function Stepper({ name, value, onStep }: StepperProps) {
  const tw = useClasses()
  const { iconSecondary } = useAppColor()
  const key = `transaction.${name}` as const
  const title = strings(key)
  const explain = () => void askInSheet(NoticeSheet, { title: key, text: `${key}_description` })
  return (
    <View style={tw('gap-2')}>
      <View style={tw('flex-row items-center gap-1')}>
        <Text type={TextType.BodyMedium} label={title} />
        <IconButton
          icon="IconQuestionMark"
          size={16}
          color={iconSecondary}
          label={`${title}: ${strings('spoken.help')}`}
          onPress={explain}
        />
      </View>
      <View style={tw('h-12 px-4 flex-row items-center justify-between rounded-lg bg-quiet')}>
        <Step icon="IconLineMinus" label={`${title}: ${strings('spoken.less')}`} onPress={() => onStep(-1)} />
        <Text type={TextType.HeadingMedium} label={value} aria-live="polite" />
        <Step icon="IconLinePlus" label={`${title}: ${strings('spoken.more')}`} onPress={() => onStep(1)} />
      </View>
    </View>
  )
}

const Step = (props: { icon: IconName; label: string; onPress: () => void }) => <IconButton size={20} {...props} />
