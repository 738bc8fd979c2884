import type { ReactNode } from 'react'
import { View } from 'react-native'
import { chainNativeTokenPriceSelector } from '@/data/general/selectors'
import { useAppSelector } from '@/data/useAppSelector'
import { formatNumberWithCommas, formatUsd } from '@/i18n/numbers'
import { strings } from '@/i18n/strings'
import { renderFee } from '@/lib/amounts'
import { Button } from '@/ui/press/Button'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import type { Confirmation } from '@/wallet/payments/Confirmation'
import { useFee } from './useConfirmation'

/** The estimated network fee of a payment. */
export function EstimatedFee({ confirmation, onEdit }: { confirmation: Confirmation; onEdit: () => void }) {
  const { ticker, utils } = confirmation
  const { cost, isConfirming } = useFee(confirmation)
  return (
    <Fee cost={cost} ticker={ticker}>
      {utils.CAN_SUPPORT_EDIT_GAS && (
        <Button
          title={strings('transaction.edit_priority')}
          tone="quiet"
          size="small"
          onPress={onEdit}
          isLoading={isConfirming}
          disabled={cost === undefined}
          style={{ flexShrink: 1 }}
        />
      )}
    </Fee>
  )
}

/** A fee in coins and in dollars, with optional buttons beside it. */
export function Fee({ cost, ticker, children }: { cost?: string; ticker: string; children?: ReactNode }) {
  const tw = useClasses()
  return (
    <View style={tw('flex-row flex-wrap items-center justify-between gap-2')}>
      <View style={tw('shrink')}>
        <Text type={TextType.BodySmall} label={strings('transaction.est_gas_fee')} twClassName="text-secondary" />
        <Text
          type={TextType.BodyMediumBold}
          label={cost === undefined ? '--' : `${formatNumberWithCommas(renderFee(cost))} ${ticker}`}
        />
      </View>
      <View style={tw('max-w-full flex-row items-center gap-2')}>
        <FeeInDollars cost={cost} />
        {children}
      </View>
    </View>
  )
}

/** Renders nothing while the price of the coin is unknown. */
export function FeeInDollars({ cost }: { cost?: string }) {
  const tw = useClasses()
  const price = useAppSelector(chainNativeTokenPriceSelector)
  if (cost === undefined || !price) return null
  return (
    <View style={tw('px-[0.4375rem] py-[0.1875rem] rounded border border-line')}>
      <Text type={TextType.BodySmall} label={formatUsd(Number(cost) * price)} />
    </View>
  )
}
