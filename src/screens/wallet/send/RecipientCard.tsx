import { useState } from 'react'
import { View } from 'react-native'
import type { AddressBookEntry } from '@/data/engine/chainRecords'
import { engineSelector } from '@/data/engine/selectors'
import { useAppSelector } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { renderShortAddress } from '@/lib/address'
import { clipboard } from '@/platform/clipboard'
import { askScan } from '@/screens/scanner/askScan'
import { LetterAvatar } from '@/screens/wallet/LetterAvatar'
import { IconButton } from '@/ui/press/IconButton'
import { Icon } from '@/ui/icons/Icon'
import { PlainInput } from '@/ui/forms/PlainInput'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'
import { SendCard } from './SendCard'
import type { useRecipient } from './useRecipient'

type Props = { recipient: ReturnType<typeof useRecipient> }

/** The recipient: typed, pasted, scanned, or a contact on the selected chain. */
export function RecipientCard({ recipient }: Props) {
  const tw = useClasses()
  const { addressBook } = useAppSelector(engineSelector)
  const [isFocused, setIsFocused] = useState(false)
  const { address, isAccepted, error, enter } = recipient
  const enterFrom = (asked: Promise<string | undefined>) => void asked.then((text) => text && enter(text))

  return (
    <SendCard
      title={strings('send_token.to')}
      error={error}
      isFocused={isFocused && !isAccepted}
      actions={
        <View style={tw('flex-row gap-4')}>
          <IconButton
            icon="IconFillClipboardCheck"
            size={20}
            label={strings('spoken.paste')}
            onPress={() => enterFrom(clipboard.read())}
          />
          <IconButton icon="IconScanRectangle" size={20} label={strings('spoken.scan')} onPress={() => enterFrom(askScan())} />
        </View>
      }
    >
      {isAccepted ? (
        <Accepted {...recipient} />
      ) : (
        <>
          <PlainInput
            aria-label={strings('send_token.to')}
            value={address}
            onChangeText={enter}
            placeholder={strings('send_token.input_address')}
            autoCapitalize="none"
            autoCorrect={false}
            onFocus={() => setIsFocused(true)}
            onBlur={() => setIsFocused(false)}
            style={tw(`mt-3 p-0 text-primary ${TextType.BodyLarge}`)}
          />
          <Contacts contacts={Object.values(addressBook ?? {})} onPick={recipient.pick} />
        </>
      )}
    </SendCard>
  )
}

function Accepted({ address, name, clear }: Props['recipient']) {
  const tw = useClasses()
  const short = renderShortAddress(address, 9)
  return (
    <View style={tw('mt-3 flex-row items-center gap-3')}>
      {name === undefined ? <Icon name="IconPresent" size={48} /> : <LetterAvatar name={name} size={48} />}
      <View style={tw('flex-1')}>
        {name === undefined ? null : <Text type={TextType.BodyMediumBold} label={name} numberOfLines={1} />}
        <Text type={TextType.BodyMedium} label={short} twClassName={name === undefined ? '' : 'text-secondary'} />
      </View>
      <IconButton icon="IconXMark" label={strings('spoken.clear')} onPress={clear} />
    </View>
  )
}

function Contacts({ contacts, onPick }: { contacts: AddressBookEntry[]; onPick: (contact: AddressBookEntry) => void }) {
  const tw = useClasses()
  if (!contacts.length) return null
  return (
    <View style={tw('mt-4 flex-row flex-wrap gap-2')}>
      {contacts.map((contact) => (
        <Touchable
          key={contact.address}
          aria-label={`${strings('send_token.to_with_colon')} ${contact.name}`}
          onPress={() => onPick(contact)}
          style={[tw('h-8 px-2 flex-row items-center gap-1 rounded-full bg-quiet'), { maxWidth: '100%', paddingRight: 4 }]}
        >
          <Text type={TextType.BodySmall} label={strings('send_token.to_with_colon')} twClassName="text-secondary" />
          <Text type={TextType.BodySmall} label={contact.name} numberOfLines={1} twClassName="shrink" />
          <LetterAvatar name={contact.name} size={24} />
        </Touchable>
      ))}
    </View>
  )
}
