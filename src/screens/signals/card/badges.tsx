import { View } from 'react-native'
import { type OnchainSignal, OnChainSignalPriority, OnchainSignalType } from '@/data/signals/records'
import { strings, type TextKey } from '@/i18n/strings'
import { Chip } from '@/ui/cards/Chip'
import { Icon, type IconName } from '@/ui/icons/Icon'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { AppColors } from '@/ui/theme/palette'
import { useClasses } from '@/ui/theme/theme'

const kinds = new Map<number, [titleKey: TextKey, tone: 'pink' | 'positive' | 'negative']>([
  [OnchainSignalType.SMART_TRADER, ['home.signals.smart_trader', 'pink']],
  [OnchainSignalType.BUY_SIGNAL, ['home.signals.buy_signal', 'positive']],
  [OnchainSignalType.SELL_SIGNAL, ['home.signals.sell_signal', 'negative']],
])

/** The type of a signal, such as "buy signal". Ordinary signals have no badge. */
export function TypeBadge({ type }: { type: number }) {
  const [titleKey, tone] = kinds.get(type) ?? []
  return titleKey && <Chip shape="kind" tone={tone} label={strings(titleKey).toUpperCase()} style={{ alignSelf: 'flex-start' }} />
}

function Mark({ icon, title, frame, color }: { icon: IconName; title: string; frame: string; color: string }) {
  const tw = useClasses()
  return (
    <View style={tw(`px-2 py-0.5 rounded-full flex-row items-center ${frame} gap-1`)}>
      <Icon name={icon} size={12} color={color} />
      <Text type={TextType.BodyMedium} label={title} style={{ color }} />
    </View>
  )
}

/** The badges of a trending or premium signal. */
export function Marks({ signal }: { signal: Pick<OnchainSignal, 'is_trending' | 'priority'> }) {
  const isPremium = signal.priority === OnChainSignalPriority.PREMIUM
  if (!signal.is_trending && !isPremium) return null
  return (
    <View style={{ flexDirection: 'row', gap: 8 }}>
      {signal.is_trending && (
        <Mark icon="IconFillStar" title={strings('home.signals.trending')} frame="bg-accentPrimary" color="#FFFFFF" />
      )}
      {isPremium && (
        <Mark icon="IconFillMedal" title={strings('home.premium')} frame="bg-accentSoft" color={AppColors.accentPrimary} />
      )}
    </View>
  )
}
