import Animated, { interpolate, type SharedValue, useAnimatedStyle } from 'react-native-reanimated'
import { strings } from '@/i18n/strings'
import { analytics } from '@/platform/analytics'
import { openBackup } from '@/screens/backup/openBackup'
import { Icon } from '@/ui/icons/Icon'
import { Text } from '@/ui/Text'
import { TextType } from '@/ui/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/Touchable'

/** Stands there until the selected account's secret phrase is written down. */
export function BackupReminder({ folded }: { folded: SharedValue<number> }) {
  const tw = useClasses()
  const { iconSecondary, criticalPrimary } = useAppColor()
  const title = strings('main.backup_wallet')
  const open = async () => {
    if (await openBackup()) analytics.event('button_click', { id: 'button-backup-wallet', name: 'Backup wallet' })
  }
  const fading = useAnimatedStyle(() => ({ opacity: interpolate(folded.get(), [1, 2], [1, 0], 'clamp') }))
  return (
    <Animated.View style={[tw('mt-3 mx-4'), fading]}>
      <Touchable
        aria-label={title}
        onPress={() => void open()}
        style={tw('h-8 px-2 flex-row items-center gap-2 rounded-lg bg-criticalSecondary')}
      >
        <Icon name="IconWalletActive" size={20} color={criticalPrimary} />
        <Text type={TextType.BodyMedium} label={title} numberOfLines={1} twClassName="flex-1" />
        <Icon name="IconArrowRight" size={20} color={iconSecondary} />
      </Touchable>
    </Animated.View>
  )
}
