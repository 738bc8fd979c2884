import { View } from 'react-native'
import { type OnchainSignal, tokensOf } from '@/data/signals/records'
import { formatSignalTime } from '@/i18n/dates'
import { strings } from '@/i18n/strings'
import { Icon } from '@/ui/icons/Icon'
import { LinearGradientLayerMask } from '@/ui/motion/LinearGradientLayerMask'
import { Text } from '@/ui/text/Text'
import { useAsTimePasses } from '@/ui/useAsTimePasses'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { TokenIcons } from './TokenIcons'

/**
 * Makes the mask around the logos a little larger than them, because on phones a mask also clips the touch area of its children.
 */
const reach = { margin: -6, padding: 6, marginRight: 0 }

/** What a signal is about, when it came and who wrote it. */
export function SignalHeader({ signal }: { signal: OnchainSignal }) {
  const time = useAsTimePasses(() => formatSignalTime(signal.publish_time))
  const tw = useClasses()
  return (
    <View style={tw('flex-row items-center gap-3')}>
      <LinearGradientLayerMask style={[{ flex: 1 }, reach]}>
        <TokenIcons tokens={tokensOf(signal)} />
      </LinearGradientLayerMask>
      <View style={tw('items-end')}>
        {signal.publish_time ? <Text type={TextType.BodyMedium} label={time} twClassName="text-time" /> : null}
        {signal.is_auto_generated ? (
          <Text type={TextType.BodySmall} label={strings('home.signals.auto_generation')} twClassName="text-secondary" />
        ) : (
          <View style={tw('flex-row items-center gap-1')}>
            <Icon name="IconVTRSymbol" size={14} />
            <Text type={TextType.BodySmall} label={strings('home.signals.vtr_team')} />
          </View>
        )}
      </View>
    </View>
  )
}
