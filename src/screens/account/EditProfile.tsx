import type { ReactNode } from 'react'
import { ScrollView, View } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { AppRoute } from '@/config/routes'
import { useAppSelector } from '@/data/useAppSelector'
import { userInfoSelector } from '@/data/user/selectors'
import { strings } from '@/i18n/strings'
import { AddressLine } from '@/screens/wallet/AddressLine'
import { Network } from '@/screens/wallet/Network'
import { useSelectedNetwork } from '@/screens/wallet/useNetwork'
import { Button } from '@/ui/press/Button'
import { HeaderView } from '@/ui/pages/HeaderView'
import { Icon } from '@/ui/icons/Icon'
import { Image } from '@/ui/pictures/Image'
import { navigate } from '@/ui/navigation'
import { askInSheet } from '@/ui/sheets/askInSheet'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { AppColors } from '@/ui/theme/palette'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'
import { NicknameSheet } from './NicknameSheet'

/** The user's profile, as others see it: picture, name and address. */
export function EditProfile() {
  const tw = useClasses()
  const { iconSecondary } = useAppColor()
  const { userInfo } = useAppSelector(userInfoSelector)
  return (
    <SafeAreaView style={tw('flex-1 bg-page')}>
      <HeaderView title={strings('setting.edit_profile')} />
      <ScrollView contentContainerStyle={tw('px-4 pb-4 gap-4')}>
        <Picture uri={userInfo?.avatar} />
        <Fact label={strings('general.username')}>
          <Text type={TextType.BodyLarge} label={userInfo?.nickname} numberOfLines={1} twClassName="flex-1" />
          <Button
            size="small"
            title={strings('general.edit')}
            onPress={() => void askInSheet(NicknameSheet)}
            style={tw('-mr-2')}
          />
        </Fact>
        <Fact label={strings('general.chain')}>
          <Network network={useSelectedNetwork()} logoSize={24} type={TextType.BodyLarge} style={tw('gap-3')} />
        </Fact>
        <Fact label={strings('general.address')}>
          <Icon name="IconWalletActive" color={iconSecondary} />
          <AddressLine
            type={TextType.BodyLarge}
            iconColor={iconSecondary}
            style={{ flex: 1, justifyContent: 'space-between', minHeight: 48 }}
          />
        </Fact>
      </ScrollView>
    </SafeAreaView>
  )
}

function Picture({ uri }: { uri?: string }) {
  const tw = useClasses()
  return (
    <View style={[tw('my-4 self-center rounded-full bg-card'), { padding: 1 }]}>
      <Image
        isTrusted
        uri={uri}
        placeholder={<Icon name="IconMascot" size={96} />}
        twStyle="w-24 h-24 rounded-full bg-accentSoft"
      />
      <Touchable
        aria-label={strings('account.select_photo')}
        onPress={() => navigate(AppRoute.SELECT_PHOTO)}
        style={tw('absolute right-0 bottom-0 w-8 h-8 items-center justify-center rounded-full bg-accentPrimary')}
      >
        <Icon name="IconFillCamera" size={16} color={AppColors.white} />
      </Touchable>
    </View>
  )
}

const Fact = ({ label, children }: { label: string; children: ReactNode }) => {
  const tw = useClasses()
  return (
    <View style={tw('gap-1')}>
      <Text type={TextType.BodyMedium} label={label} />
      <View style={tw('px-4 flex-row items-center gap-3 min-h-12 rounded-lg bg-card')}>{children}</View>
    </View>
  )
}
