import { uniqBy } from 'es-toolkit'
import { memo, type ReactNode } from 'react'
import { View } from 'react-native'
import { AppRoute } from '@/config/routes'
import { type OnchainEntity, type OnchainLabel, OnchainLabelWalletTagType } from '@/data/label/records'
import { formatNumberK } from '@/i18n/numbers'
import { strings } from '@/i18n/strings'
import { shortenDisplayText } from '@/lib/texts'
import { countAddresses } from '@/screens/labels/countAddresses'
import { TokenStack } from '@/screens/tokens/TokenStack'
import { BadgeNumber } from '@/ui/cards/BadgeNumber'
import { SpreadRow } from '@/ui/cards/SpreadRow'
import { Chip } from '@/ui/cards/Chip'
import { DashedDivider } from '@/ui/cards/Divider'
import { LabelPicture } from '@/ui/pictures/LabelPicture'
import { navigate } from '@/ui/navigation'
import { TagContainer } from '@/ui/cards/TagContainer'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'

const { TOKEN, NOTE, EARN_AMOUNT, RELATED_ADDRESS, RELATED_ORG } = OnchainLabelWalletTagType
/** The titles of the tags. They are not translated, because the service writes its tags only in English. */
const titles: Record<number, string> = {
  [TOKEN]: 'Token traded',
  [NOTE]: 'Note',
  [EARN_AMOUNT]: 'Total earn',
  [RELATED_ADDRESS]: 'Related Address',
  [RELATED_ORG]: 'Related Org',
}

/** An address or an entity that the service has labelled, with its tags and recent activity. */
export const SystemCard = memo(function SystemCard({ item }: { item: OnchainLabel | OnchainEntity }) {
  const tw = useClasses()
  const isEntity = 'entity_id' in item
  const { name, logo_url, icon, tag_type, tags, count_signals, count_txn } = item
  const tokens = tags.filter((mark) => mark.tag_type === TOKEN).map(({ tag }) => String(tag))
  // All token tags share one line, at the position of the first one.
  const marks = uniqBy(tags, ({ tag, tag_type: kind }) => (kind === TOKEN ? kind : `${kind} ${tag}`))
  const open = () =>
    isEntity
      ? navigate(AppRoute.ENTITY_DETAIL, { entity_id: item.entity_id })
      : navigate(AppRoute.ADDRESS_PAGE, { address: item.address })
  return (
    <Touchable role="article" onPress={open} style={tw('p-4 gap-2 rounded-xl bg-card')}>
      <View style={tw('flex-row items-center gap-3')}>
        <View>
          <LabelPicture logo_url={logo_url} icon={icon} isEntity={isEntity} size={44} />
          {logo_url !== '' && (
            <TagContainer
              icon={isEntity ? 'IconFillFolder' : 'IconFillTag'}
              iconColor={icon || '#000000'}
              iconSize={12}
              style={tw('absolute -top-0.5 -left-0.5 w-5 h-5 border border-alwaysLightPrimary')}
            />
          )}
        </View>
        <SpreadRow style={[tw('flex-1'), { rowGap: 4 }]}>
          <View style={tw('shrink items-start gap-1')}>
            <Text type={TextType.BodyLargeBold} label={name} />
            {tag_type ? <Chip label={tag_type} /> : null}
          </View>
          <Chip label={isEntity ? countAddresses(item.label_wallets.length) : shortenDisplayText(item.address, 10)} />
        </SpreadRow>
      </View>
      {(marks.length > 0 || count_signals > 0 || count_txn > 0) && <DashedDivider type="HORIZONTAL" />}
      {marks.map(({ tag, tag_type: kind }) => (
        <Fact key={`${kind} ${tag}`} title={titles[kind] ?? 'Unknown'}>
          {kind === TOKEN ? (
            <TokenStack tokens={tokens} size={16} room={5} />
          ) : (
            <Text
              type={TextType.BodySmallBold}
              label={kind === EARN_AMOUNT ? formatNumberK(tag) : String(tag)}
              twClassName="shrink"
            />
          )}
        </Fact>
      ))}
      {count_signals > 0 && (
        <Fact title={strings('monitor_address.new_signals')}>
          <BadgeNumber number={count_signals} most={Infinity} size="small" />
        </Fact>
      )}
      {count_txn > 0 && (
        <Fact title={strings('monitor_address.new_transactions')}>
          <BadgeNumber number={count_txn} most={Infinity} size="small" />
        </Fact>
      )}
    </Touchable>
  )
})

const Fact = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={{ minHeight: 20, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 16 }}>
    <Text type={TextType.BodySmall} label={title} twClassName="text-secondary" />
    {children}
  </View>
)
