import { memo } from 'react'
import { View } from 'react-native'
import { AppRoute } from '@/config/routes'
import type { OnchainSignal } from '@/data/signals/records'
import { strings } from '@/i18n/strings'
import { Teaser } from '@/screens/content/Teaser'
import { navigate } from '@/ui/navigation'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'
import { AddressChip } from './AddressChip'
import { Marks, TypeBadge } from './badges'
import { MediaView } from './MediaView'
import { SignalHeader } from './SignalHeader'

/** A signal in a list. It opens the signal's page. */
export const SignalItem = memo(function SignalItem({ signal }: { signal: OnchainSignal }) {
  const tw = useClasses()
  const { address_list } = signal.txn_data_details
  const open = () => navigate(AppRoute.SIGNAL_DETAIL, { id: signal.signal_id })
  const more = strings('signature_request.read_more')
  return (
    <Touchable
      role="article"
      isForFingers
      onPress={open}
      style={[
        tw('mx-4 rounded-xl border bg-card'),
        // With the border of 1 point, the text lines up with that of other cards, which have a padding of 16.
        { padding: 15, gap: 12 },
        tw(signal.is_trending ? 'border-accentPrimary' : 'border-transparent'),
      ]}
    >
      <Marks signal={signal} />
      <SignalHeader signal={signal} />
      <View style={tw('gap-1')}>
        <TypeBadge type={signal.signal_type} />
        <Text role="heading" type={TextType.BodyXXLargeSemiBold} label={signal.title} />
      </View>
      {address_list.length > 0 && (
        <View style={tw('flex-row flex-wrap gap-2')}>
          {address_list.map((address, index) => (
            <AddressChip key={index} {...address} />
          ))}
        </View>
      )}
      <Teaser content={signal.description} style={tw('px-0')} />
      <MediaView urls={signal.media_data} />
      <Touchable
        aria-label={`${more}: ${signal.title}`}
        onPress={open}
        style={[tw('h-8 px-3 rounded-full justify-center bg-quiet'), { alignSelf: 'flex-start' }]}
      >
        <Text type={TextType.HeadingSmall} label={more} />
      </Touchable>
    </Touchable>
  )
})
