import type { TabNavigationState, ParamListBase } from '@react-navigation/native'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { AppRoute } from '@/config/routes'
import { strings } from '@/i18n/strings'
import { Icon, type IconName } from '@/ui/icons/Icon'
import { Text } from '@/ui/Text'
import { TextType } from '@/ui/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/Touchable'

type Look = { titleKey: string; active: IconName; inactive: IconName }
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

type Props = {
  state: TabNavigationState<ParamListBase>
  /** Small red labels at the icons, by route. */
  badges: Partial<Record<string, string>>
  onPress: (route: string) => void
}

export function TabBar({ state, badges, onPress }: Props) {
  const colors = useAppColor()
  const tw = useClasses()
  const { bottom } = useSafeAreaInsets()
  return (
    <View
      role="tablist"
      style={[
        tw('flex-row bg-bgTabBar dark:bg-bgDarkTabBar border-t border-linePrimary dark:border-lineDarkPrimary'),
        { paddingBottom: bottom },
      ]}
    >
      {state.routes.map(({ key, name }, index) => {
        const isFocused = index === state.index
        const { titleKey, active, inactive } = looks[name]!
        const color = isFocused ? colors.accentPrimary : colors.contentSecondary
        const badge = badges[name]
        return (
          <Touchable
            key={key}
            role="tab"
            aria-selected={isFocused}
            onPress={() => onPress(name)}
            style={{ flex: 1, height: 50, alignItems: 'center', justifyContent: 'center', gap: 2 }}
          >
            <Icon name={isFocused ? active : inactive} size={24} color={color} />
            {badge && <Badge label={badge} />}
            <Text label={strings(titleKey)} type={TextType.BodyXSmall} numberOfLines={1} style={{ color }} />
          </Touchable>
        )
      })}
    </View>
  )
}

function Badge({ label }: { label: string }) {
  const tw = useClasses()
  return (
    <View
      style={[
        tw('absolute px-1 items-center rounded-full bg-negativePrimary'),
        { top: 2, left: '50%', marginLeft: 4, minWidth: 16 },
      ]}
    >
      <Text label={label} type={TextType.BodyXSmall} style={{ color: 'white', fontWeight: 'bold' }} />
    </View>
  )
}
