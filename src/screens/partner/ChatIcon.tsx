import { View } from 'react-native'
import { type PartnerLink, PartnerLinkType } from '@/data/partner/records'
import { Chip } from '@/ui/cards/Chip'
import { Icon } from '@/ui/icons/Icon'
import { useAppColor, useClasses } from '@/ui/theme/theme'

type Props = Pick<PartnerLink, 'link_type'> & { size?: number }

/** The logo of the chat's app, or a link icon for a code that no chat has used yet. */
export function ChatIcon({ link_type, size = 24 }: Props) {
  const tw = useClasses()
  const { iconPrimary } = useAppColor()
  if (link_type !== PartnerLinkType.UNKNOWN)
    return (
      <Icon name={link_type === PartnerLinkType.TELEGRAM ? 'Icon24Telegram' : 'Icon24Discord'} size={size} color={iconPrimary} />
    )
  return (
    <View style={tw('w-6 h-6 items-center justify-center rounded-full bg-accentPrimary')}>
      <Icon name="Icon16FillLink" size={16} color="white" />
    </View>
  )
}

/** Names the chat that a sheet is about, below the sheet's title. */
export const ChatChip = ({ chat }: { chat: PartnerLink }) => (
  <Chip label={chat.chat_name} before={<ChatIcon link_type={chat.link_type} size={12} />} style={{ maxWidth: 280 }} />
)
