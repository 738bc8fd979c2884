import { View } from 'react-native'
import type { SignalMoves } from '@/data/signals/records'
import { formatCustomDate } from '@/i18n/dates'
import { formatNumberCompactShort } from '@/i18n/numbers'
import { strings } from '@/i18n/strings'
import { nameOrShortAddress } from '@/lib/address'
import { openLink } from '@/screens/openLink'
import { TokenLogo } from '@/screens/tokens/TokenLogo'
import { AddressAvatar } from '@/ui/pictures/AddressAvatar'
import { Icon } from '@/ui/icons/Icon'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'
import { AddressChip } from '@/screens/signals/card/AddressChip'
import { Section } from './Section'

/** The on-chain data behind a signal: addresses, amounts and transactions. */
export function Moves({ moves: { address_list, token_amounts, txn_list } }: { moves: SignalMoves }) {
  const tw = useClasses()
  return (
    <>
      {address_list.length > 0 && (
        <Section title={strings('home.signals.related_addresses')}>
          {address_list.map((address, index) => (
            <Touchable key={index} role="link" onPress={() => void openLink(address.external_link)}>
              <AddressChip {...address} />
            </Touchable>
          ))}
        </Section>
      )}
      {token_amounts.length > 0 && (
        <Section title={strings('home.signals.total_token_transfers')}>
          {token_amounts.map(({ token, amount }, index) => (
            <View key={index} style={tw('h-6 px-2 gap-1 max-w-full rounded-full flex-row items-center bg-quiet')}>
              <TokenLogo symbol={token} size={16} />
              <Text type={TextType.BodySmallBold} label={formatNumberCompactShort(amount)} />
              <Text type={TextType.BodySmall} label={token} numberOfLines={1} twClassName="shrink" />
            </View>
          ))}
        </Section>
      )}
      {txn_list.length > 0 && (
        <Section title={strings('home.signals.related_transactions')}>
          {txn_list.map((transaction, index) => (
            <Transaction key={index} transaction={transaction} />
          ))}
        </Section>
      )}
    </>
  )
}

function Transaction({ transaction }: { transaction: SignalMoves['txn_list'][number] }) {
  const tw = useClasses()
  const { iconPrimary, iconSecondary } = useAppColor()
  const { from_address, from_logo_url, to_address, to_logo_url, txn_ts, external_link } = transaction
  return (
    <Touchable
      role="link"
      onPress={() => void openLink(external_link)}
      style={[tw('w-full px-2 py-1 flex-row items-center bg-quiet'), line, { borderRadius: 16 }]}
    >
      {/* With large text, the recipient and the time wrap below the sender. */}
      <View style={[tw('flex-1 flex-wrap'), line]}>
        <Party address={from_address} logo={from_logo_url} />
        <View style={[line, { maxWidth: '100%' }]}>
          <Icon name="IconFillArrowRightCircleCustom" size={12} color={iconSecondary} />
          <Party address={to_address} logo={to_logo_url} />
        </View>
        <Text
          type={TextType.BodySmall}
          label={txn_ts ? formatCustomDate(txn_ts, 'MMM d, HH:mm') : ''}
          twClassName="grow text-right text-time"
        />
      </View>
      <Icon name="IconArrowTopRightSquare" size={14} color={iconPrimary} />
    </Touchable>
  )
}

const line = { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 24 } as const

const Party = ({ address, logo }: { address: string; logo: string }) => (
  <View style={[line, { flexShrink: 1, maxWidth: '100%' }]}>
    <AddressAvatar uri={logo} size={16} />
    <Text type={TextType.BodySmall} label={nameOrShortAddress(address)} numberOfLines={1} twClassName="shrink" />
  </View>
)
