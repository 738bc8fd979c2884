import { memo } from 'react'
import { sumBy } from 'es-toolkit'
import { View } from 'react-native'
import { AppRoute } from '@/config/routes'
import { OnchainLabelWalletTagType } from '@/data/label/records'
import type { SmartTraderItem } from '@/data/smartTrader/records'
import { formatNumberCompactShort } from '@/i18n/numbers'
import { strings } from '@/i18n/strings'
import { TokenStack } from '@/screens/tokens/TokenStack'
import { AddressAvatar } from '@/ui/pictures/AddressAvatar'
import { SpreadRow } from '@/ui/cards/SpreadRow'
import { Chip } from '@/ui/cards/Chip'
import { DashedDivider } from '@/ui/cards/Divider'
import { navigate } from '@/ui/navigation'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'

const row = { flexDirection: 'row', alignItems: 'center', gap: 8 } as const

/** A smart trader: name and address, number of related signals, earnings and traded tokens. */
export const SmartTrader = memo(function SmartTrader({ trader }: { trader: SmartTraderItem }) {
  const tw = useClasses()
  const { address, name, logo_url, signal_count, tags } = trader
  const tagsOf = (type: number) => tags.filter(({ tag_type }) => tag_type === type).map(({ tag }) => tag)
  const tokens = tagsOf(OnchainLabelWalletTagType.TOKEN).map(String)
  const earned = sumBy(tagsOf(OnchainLabelWalletTagType.EARN_AMOUNT), Number)

  return (
    <Touchable
      role="article"
      onPress={() => navigate(AppRoute.ADDRESS_PAGE, { address })}
      style={tw('p-4 gap-3 rounded-xl bg-card')}
    >
      <View style={row}>
        {logo_url ? <AddressAvatar uri={logo_url} size={20} /> : null}
        <Text numberOfLines={1} twClassName="flex-1">
          <Text type={TextType.BodyMediumBold} label={`${name}: `} />
          {address}
        </Text>
      </View>
      <SpreadRow style={{ rowGap: 8 }}>
        <Chip shape="kind" tone="pink" label={strings('token_page.smart_trader')} />
        <Chip label={strings('smart_trader.related_signal')}>
          <Text type={TextType.BodySmallBold} label={String(signal_count)} />
        </Chip>
      </SpreadRow>
      {(earned > 0 || tokens.length > 0) && (
        <>
          <DashedDivider />
          <View style={tw('flex-row gap-2')}>
            {earned > 0 && (
              <View style={tw('flex-1 gap-1')}>
                <Text type={TextType.BodySmall} label={strings('smart_trader.total_earn')} twClassName="text-secondary" />
                <Text
                  type={TextType.BodyXLargeBold}
                  label={`$${formatNumberCompactShort(earned)}`}
                  numberOfLines={1}
                  adjustsFontSizeToFit
                />
              </View>
            )}
            {tokens.length > 0 && (
              <View style={tw('flex-1 gap-2')}>
                <Text type={TextType.BodySmall} label={strings('smart_trader.token_traded')} twClassName="text-secondary" />
                <TokenStack tokens={tokens} size={20} room={5} />
              </View>
            )}
          </View>
        </>
      )}
    </Touchable>
  )
})
