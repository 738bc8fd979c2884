import { useState } from 'react'
import { View } from 'react-native'
import type { Asset } from '@/data/transaction/slice'
import { strings } from '@/i18n/strings'
import { GlobalTokenImage } from '@/ui/GlobalTokenImage'
import { Icon } from '@/ui/icons/Icon'
import { PlainInput } from '@/ui/PlainInput'
import { Text } from '@/ui/Text'
import { TextType } from '@/ui/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/Touchable'
import { editAmount } from './editAmount'
import { SendCard } from './SendCard'

type Props = {
  amount: string
  setAmount: (amount: string) => void
  error?: string
  asset: Asset
  onPickAsset: () => void
  /** As it is known; nothing while it loads. */
  balance?: string
  onMax: () => void
}

/** How much of what is sent. */
export function AmountCard({ amount, setAmount, error, asset, onPickAsset, balance, onMax }: Props) {
  const tw = useClasses()
  const { iconPrimary } = useAppColor()
  const [isFocused, setIsFocused] = useState(false)
  const title = strings('send_token.amount')
  const pill = tw('h-8 px-2 flex-row items-center gap-1 rounded-full bg-quiet')
  const size = amount.length > 14 ? TextType.HeadingXLarge : TextType.DisplayLarge // All digits can be seen.
  return (
    <SendCard title={title} error={error} isFocused={isFocused}>
      <PlainInput
        aria-label={title}
        value={amount}
        onChangeText={(text) => setAmount(editAmount(text, amount, asset.decimals ?? 0))}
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
          <Text type={TextType.BodySmall} label={balance ?? '--'} numberOfLines={1} adjustsFontSizeToFit twClassName="shrink" />
          <Touchable aria-label={strings('send_token.max')} onPress={onMax} disabled={balance === undefined}>
            <Text type={TextType.BodySmallBold} label={strings('send_token.max')} twClassName="text-accentPrimary" />
          </Touchable>
        </View>
      </View>
    </SendCard>
  )
}
