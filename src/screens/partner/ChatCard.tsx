import { View } from 'react-native'
import { type PartnerLink, PartnerLinkSetting } from '@/data/partner/records'
import { chatSetting } from '@/data/partner/setting'
import { strings } from '@/i18n/strings'
import { useSetting } from '@/store/setting'
import { DashedDivider } from '@/ui/cards/Divider'
import { SelectorButton } from '@/ui/forms/DropDownSelector'
import { Icon } from '@/ui/icons/Icon'
import { askInSheet, type Question } from '@/ui/sheets/askInSheet'
import { DropDownModal } from '@/ui/sheets/DropDownModal'
import { Switch } from '@/ui/forms/Switch'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'
import { CardHead } from './CardHead'
import { ChatChip } from './ChatIcon'
import { symbolsOf, TokensSheet } from './TokensSheet'

const { ALL, WHITELIST, BLACKLIST } = PartnerLinkSetting
const scopes = [
  { value: ALL, labelKey: 'partner_integration.all' },
  { value: WHITELIST, labelKey: 'partner_integration.whitelist' },
  { value: BLACKLIST, labelKey: 'partner_integration.blacklist' },
] as const
type Scope = (typeof scopes)[number]
/** The field of a chat's record that contains the whitelist or the blacklist. */
const lists = { [ALL]: undefined, [WHITELIST]: 'whitelist', [BLACKLIST]: 'blacklist' } as const

/** A chat that gets the user's alerts. They can be muted, or limited to some tokens. */
export function ChatCard({ link, onRemove }: { link: PartnerLink; onRemove: () => void }) {
  const tw = useClasses()
  const [chat = link, change] = useSetting(chatSetting, link.link_id)
  const isMuted = chat.mute === 1
  const list = lists[chat.setting]

  const chooseTokens = async (list: 'whitelist' | 'blacklist') => {
    const tokens = await askInSheet(TokensSheet, { chat, list })
    if (tokens !== undefined) change({ [list]: tokens })
  }
  const chooseScope = async () => {
    const scope = await askInSheet(ScopeSheet, { chat })
    if (!scope) return
    change({ setting: scope.value })
    const list = lists[scope.value]
    if (list && !chat[list]) await chooseTokens(list)
  }

  const row = tw('min-h-8 flex-row flex-wrap items-center justify-end gap-2')
  return (
    <View role="article" aria-label={chat.chat_name} style={tw('mx-4 p-4 gap-3 rounded-xl bg-card')}>
      <CardHead
        link={chat}
        mark={isMuted ? { label: strings('partner_integration.muted'), tone: 'negative' } : undefined}
        onRemove={onRemove}
      />
      <View style={row}>
        <Text label={strings('partner_integration.notifications')} numberOfLines={1} twClassName="flex-1" />
        <Switch
          label={strings('partner_integration.notifications')}
          isOn={!isMuted}
          onPress={() => change({ mute: isMuted ? 0 : 1 })}
        />
      </View>
      <DashedDivider />
      <View style={row}>
        <Text
          label={strings('partner_integration.token_alerted')}
          numberOfLines={1}
          twClassName="flex-1"
          style={{ minWidth: '30%' }} // With large text, the choices wrap below the label.
        />
        {list && (
          <TokenCount
            label={strings(`partner_integration.setting_${list}`)}
            count={symbolsOf(chat[list]).length}
            onPress={() => void chooseTokens(list)}
          />
        )}
        <SelectorButton
          label={`${strings('partner_integration.select_alert_type')}: ${strings(scopes[chat.setting - 1]!.labelKey)}`}
          text={strings(scopes[chat.setting - 1]!.labelKey)}
          isOpen={false}
          onPress={() => void chooseScope()}
        />
      </View>
    </View>
  )
}

const ScopeSheet = ({ chat, answer }: Question<Scope> & { chat: PartnerLink }) => (
  <DropDownModal<Scope>
    title={strings('partner_integration.select_alert_type')}
    about={<ChatChip chat={chat} />}
    items={scopes}
    look="cards"
    isSelected={({ value }) => value === chat.setting}
    onPress={answer}
  />
)

function TokenCount({ label, count, onPress }: { label: string; count: number; onPress: () => void }) {
  const tw = useClasses()
  const { iconPrimary } = useAppColor()
  return (
    <Touchable
      aria-label={`${label}, ${count}`}
      onPress={onPress}
      style={tw('h-8 px-3 flex-row items-center gap-1 rounded-lg bg-quiet')}
    >
      <Icon name="Icon24FillParagraph" size={16} color={iconPrimary} />
      <View style={tw('h-4 min-w-[1rem] px-1 items-center justify-center rounded-full bg-inverse')}>
        <Text label={String(count)} twClassName={`${TextType.BodyXSmall} font-interExtraBold text-inverse`} />
      </View>
    </Touchable>
  )
}
