import { useState } from 'react'
import { View } from 'react-native'
import type { Asset } from '@/data/transaction/slice'
import { showAmount } from '@/i18n/editAmount'
import { formatNumberWithCommas } from '@/i18n/numbers'
import { strings } from '@/i18n/strings'
import { renderFromTokenMinimalUnit, renderSpendable } from '@/lib/amounts'
import { GlobalTokenImage } from '@/ui/pictures/GlobalTokenImage'
import { Icon } from '@/ui/icons/Icon'
import { PlainInput } from '@/ui/forms/PlainInput'
import { Text, useIsTight } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'
import { SendCard } from './SendCard'

type Props = {
  /** Always with a decimal point, whatever the language. */
  amount: string
  onEdit: (text: string) => void
  error?: string
  asset: Asset
  onPickAsset: () => void
  /** The amount in pending payments, in the smallest unit. */
  leaving: bigint
  onMax: () => void
}

/** A text size at which all digits fit. */
function sizeOf(length: number, isTight: boolean) {
  if (length <= (isTight ? 9 : 14)) return TextType.DisplayLarge
  return isTight && length > 14 ? TextType.BodyMediumBold : TextType.HeadingXLarge
}

/** The amount to send, and the coin or token. */
export function AmountCard({ amount, onEdit, error, asset, onPickAsset, leaving, onMax }: Props) {
  const tw = useClasses()
  const { iconPrimary } = useAppColor()
  const { exactBalance, decimals = 0, symbol } = asset
  const [isFocused, setIsFocused] = useState(false)
  const title = strings('send_token.amount')
  const pill = tw('h-8 px-2 flex-row items-center gap-1 rounded-full bg-quiet')
  const size = sizeOf(amount.length, useIsTight())
  return (
    <SendCard title={title} error={error} isFocused={isFocused}>
      <PlainInput
        aria-label={title}
        value={showAmount(amount)}
        onChangeText={onEdit}
        placeholder="0"
        keyboardType="decimal-pad"
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        style={tw(`h-10 mt-1 mb-3 p-0 text-primary ${size}`)}
      />
      <View style={tw('flex-row flex-wrap items-center justify-between gap-2')}>
        <Touchable
          aria-label={`${strings('send_token.select_token')}: ${asset.symbol}`}
          onPress={onPickAsset}
          style={[pill, { paddingLeft: 4 }]}
        >
          <GlobalTokenImage uri={asset.image} size={24} />
          <Text type={TextType.BodyMediumSemiBold} label={asset.symbol} />
          <Icon name="IconArrowDown" size={16} color={iconPrimary} />
        </Touchable>
        <View style={[pill, { flexShrink: 1 }]}>
          <Text type={TextType.BodySmall} label={strings('send_token.balance_with_colon')} twClassName="text-secondary" />
          <Text
            type={TextType.BodySmall}
            label={exactBalance === undefined ? '--' : formatNumberWithCommas(renderSpendable(exactBalance, decimals))}
            numberOfLines={1}
            adjustsFontSizeToFit
            twClassName="shrink"
          />
          <Touchable aria-label={strings('send_token.max')} onPress={onMax} disabled={exactBalance === undefined}>
            <Text type={TextType.BodySmallBold} label={strings('send_token.max')} twClassName="text-accentPrimary" />
          </Touchable>
        </View>
      </View>
      {leaving > 0n && (
        <Text
          type={TextType.BodySmall}
          label={`${strings('transaction.pending')}: ${formatNumberWithCommas(renderFromTokenMinimalUnit(leaving, decimals))} ${symbol}`}
          twClassName="mt-2 text-right"
        />
      )}
    </SendCard>
  )
}
