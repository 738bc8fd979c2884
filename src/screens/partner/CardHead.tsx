import type { ComponentProps } from 'react'
import { View } from 'react-native'
import type { PartnerLink } from '@/data/partner/records'
import { strings } from '@/i18n/strings'
import { links } from '@/platform/links'
import { Chip } from '@/ui/cards/Chip'
import { DashedDivider } from '@/ui/cards/Divider'
import { IconButton } from '@/ui/press/IconButton'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'
import { ChatIcon } from './ChatIcon'

type Props = {
  link: PartnerLink
  /** A chip beside the name. */
  mark?: Pick<ComponentProps<typeof Chip>, 'label' | 'tone'>
  onRemove: () => void
}

/** The head of a chat's card. A press on the name opens the chat, the bin removes it. */
export function CardHead({ link, mark, onRemove }: Props) {
  const tw = useClasses()
  const { iconSecondary } = useAppColor()
  const { link_type, chat_name, chat_link } = link
  const title = chat_name || strings('partner_integration.new_code')
  const name = (
    <>
      <ChatIcon link_type={link_type} />
      <Text role="heading" type={TextType.BodyMediumBold} label={title} numberOfLines={1} twClassName="shrink" />
    </>
  )
  const nameStyle = tw('flex-1 h-6 flex-row items-center gap-2')
  return (
    <>
      <View style={tw('flex-row items-center gap-2')}>
        {chat_link ? (
          <Touchable role="link" aria-label={title} onPress={() => links.open(chat_link)} style={nameStyle}>
            {name}
          </Touchable>
        ) : (
          <View style={nameStyle}>{name}</View>
        )}
        {mark && <Chip shape="kind" {...mark} />}
        <IconButton
          icon="Icon16FillTrash"
          label={`${strings('general.remove')}: ${title}`}
          size={20}
          color={iconSecondary}
          onPress={onRemove}
        />
      </View>
      <DashedDivider />
    </>
  )
}
