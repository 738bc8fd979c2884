import { memo } from 'react'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { AppRoute } from '@/config/routes'
import { unreadNotificationsSelector } from '@/data/notification/selectors'
import { useAppSelector } from '@/data/useAppSelector'
import { isPasscodeChangedSelector } from '@/data/wallet/selectors'
import { strings, type TextKey } from '@/i18n/strings'
import { Icon, type IconName } from '@/ui/icons/Icon'
import { pressTab } from '@/ui/navigation'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'
import type { TabBarProps } from './TabNavigator'

type Look = { titleKey: TextKey; active: IconName; inactive: IconName }
const looks: Record<string, Look> = {
  [AppRoute.FEED]: { titleKey: 'main.feed', active: 'IconHomeActive', inactive: 'IconHomeInactive' },
  [AppRoute.HOME]: { titleKey: 'main.home', active: 'IconSignalsActive', inactive: 'IconSignals' },
  [AppRoute.NOTIFICATION]: {
    titleKey: 'main.notification',
    active: 'IconNotificationActive',
    inactive: 'IconNotificationInactive',
  },
  [AppRoute.WALLET]: { titleKey: 'main.wallet', active: 'IconWalletActive', inactive: 'IconWalletInactive' },
  [AppRoute.ACCOUNT]: { titleKey: 'main.account', active: 'IconAccountActive', inactive: 'IconAccountInactive' },
}

const MAX_BADGE_NUM = 99

export function TabBar({ tabs, inFront }: TabBarProps) {
  const tw = useClasses()
  const { bottom } = useSafeAreaInsets()
  const unread = useAppSelector(unreadNotificationsSelector)
  const hasOwnPasscode = useAppSelector(isPasscodeChangedSelector)
  const badges: Partial<Record<string, string>> = {
    [AppRoute.NOTIFICATION]: unread > MAX_BADGE_NUM ? `${MAX_BADGE_NUM}+` : String(unread || ''),
    [AppRoute.ACCOUNT]: hasOwnPasscode ? '' : '!',
  }

  return (
    <View
      role="tablist"
      style={[tw('flex-row bg-bgTabBar dark:bg-bgDarkTabBar border-t border-line'), { paddingBottom: bottom }]}
    >
      {tabs.map((name) => (
        <Tab key={name} name={name} isFocused={name === inFront} badge={badges[name]} />
      ))}
    </View>
  )
}

/** Memoized, since the tab that was pressed opens only once the tab bar has rendered. */
const Tab = memo(function Tab({ name, isFocused, badge }: { name: string; isFocused: boolean; badge?: string }) {
  const tw = useClasses()
  const colors = useAppColor()
  const { titleKey, active, inactive } = looks[name]!
  const color = isFocused ? colors.accentPrimary : colors.contentSecondary
  return (
    <Touchable
      role="tab"
      aria-selected={isFocused}
      onPress={() => pressTab(name as AppRoute)}
      style={[tw('flex-1 items-center px-0.5'), { height: 49, paddingTop: 6, gap: 2 }]}
    >
      <Icon name={isFocused ? active : inactive} size={24} color={color} />
      <Text
        label={strings(titleKey)}
        type={TextType.BodyXSmall}
        numberOfLines={1}
        adjustsFontSizeToFit
        maxFontSizeMultiplier={1} // Only short titles have room for larger text, so the sizes would differ.
        style={{ color }}
      />
      {badge ? <Badge label={badge} /> : null}
    </Touchable>
  )
})

/** The border separates the badge from the icon below it. */
function Badge({ label }: { label: string }) {
  const tw = useClasses()
  return (
    <View
      style={[
        tw(
          'absolute px-1 items-center justify-center rounded-full border-2 border-bgTabBar dark:border-bgDarkTabBar bg-negativePrimary',
        ),
        { top: 1, left: '50%', marginLeft: 2, minWidth: 20, height: 20 },
      ]}
    >
      <Text label={label} type={TextType.BodyXSmall} twClassName="font-interExtraBold text-alwaysLightPrimary" />
    </View>
  )
}
