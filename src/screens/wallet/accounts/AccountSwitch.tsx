import { useEffect } from 'react'
import { View } from 'react-native'
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated'
import { setShowImportAccountTooltip } from '@/data/ui/slice'
import { userInfoSelector } from '@/data/user/selectors'
import { useAppDispatch, useAppSelector } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { AvatarView } from '@/ui/pictures/AvatarView'
import { Icon } from '@/ui/icons/Icon'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'
import { useAccounts } from './useAccounts'

const HINT_MS = 3000

/** The selected account's avatar, in the header of the wallet tab and the account tab. A press shows all accounts. */
export function AccountSwitch({ size = 24, color }: { size?: number; color?: string }) {
  const tw = useClasses()
  const { iconPrimary } = useAppColor()
  const dispatch = useAppDispatch()
  const openAccounts = useAccounts()
  const { userInfo } = useAppSelector(userInfoSelector)
  const isHinted = useAppSelector(({ ui }) => ui.isShowImportAccountTooltip)

  useEffect(() => {
    if (!isHinted) return undefined
    const timer = setTimeout(() => dispatch(setShowImportAccountTooltip(false)), HINT_MS)
    return () => clearTimeout(timer)
  }, [isHinted, dispatch])

  return (
    <View style={{ zIndex: 1 }}>
      <Touchable
        aria-label={strings('wallet.my_account')}
        onPress={() => void openAccounts()}
        style={tw('flex-row items-center gap-1')}
      >
        <AvatarView size={size} avatar={userInfo?.avatar || <Icon name="IconMascot" size={size} />} />
        <Icon name="IconArrowDown" size={20} color={color ?? iconPrimary} />
      </Touchable>
      {isHinted && (
        <Animated.View
          entering={FadeIn}
          exiting={FadeOut}
          pointerEvents="none"
          role="status"
          style={[tw('absolute left-0 p-2 rounded bg-inverse'), { top: 36, width: 200 }]}
        >
          <View style={[tw('absolute -top-1 left-2 w-2 h-2 bg-inverse'), { transform: [{ rotate: '45deg' }] }]} />
          <Text type={TextType.BodySmall} twClassName="text-inverse" label={strings('account.account_btn_tooltip')} />
        </Animated.View>
      )}
    </View>
  )
}
