import type { ReactNode } from 'react'
import { ScrollView, View } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { AppRoute } from '@/config/routes'
import { type NameIn, strings } from '@/i18n/strings'
import { HeaderView } from '@/ui/pages/HeaderView'
import { Icon, type IconName } from '@/ui/icons/Icon'
import { Image } from '@/ui/pictures/Image'
import { navigate } from '@/ui/navigation'
import { Images } from '@/ui/pictures/Images'
import { Text, useIsTight } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'

const text = (name: NameIn<'wallet_setup'>) => strings(`wallet_setup.${name}`)

/** Lets the user import a wallet or create a new one. */
export function SetupWallet() {
  const tw = useClasses()
  const { iconPrimary } = useAppColor()
  const size = useIsTight() ? 140 : 260
  return (
    <SafeAreaView style={tw('flex-1 bg-page')}>
      <HeaderView />
      <ScrollView contentContainerStyle={tw('grow p-4 gap-3')}>
        <View style={tw('grow items-center justify-center')}>
          <Image source={Images.imgMeditatingMan} resizeMode="contain" style={{ width: size, height: size }} />
        </View>
        <Text role="heading" type={TextType.DisplaySmall} twClassName="text-center" label={text('title')} />
        <Text type={TextType.BodyMedium} twClassName="mb-3 text-center text-secondary" label={text('content_title')} />
        <Option icon="IconImportWallet" color={iconPrimary} title={text('import_wallet')} to={AppRoute.IMPORT_ACCOUNT}>
          <Note label={text('using_secret')} />
        </Option>
        <Option icon="IconCreateWallet" title={text('create_new_wallet')} to={AppRoute.CREATE_WALLET}>
          <Icon name="IconFlash" size={16} />
          <Note label={text('fastest_with_one_step')} />
        </Option>
      </ScrollView>
    </SafeAreaView>
  )
}

type Props = {
  icon: IconName
  color?: string
  title: string
  to: typeof AppRoute.IMPORT_ACCOUNT | typeof AppRoute.CREATE_WALLET
  children: ReactNode
}

function Option({ icon, color, title, to, children }: Props) {
  const tw = useClasses()
  const { iconSecondary } = useAppColor()
  return (
    <Touchable aria-label={title} onPress={() => navigate(to)} style={tw('p-4 flex-row items-center gap-3 rounded-xl bg-card')}>
      <Icon name={icon} size={40} color={color} />
      <View style={tw('flex-1')}>
        <Text type={TextType.BodyLargeBold} label={title} />
        <View style={tw('mt-1 flex-row items-center gap-1')}>{children}</View>
      </View>
      <Icon name="IconChevronRight" size={20} color={iconSecondary} />
    </Touchable>
  )
}

const Note = ({ label }: { label: string }) => (
  <Text type={TextType.BodySmall} twClassName="shrink text-secondary" label={label} />
)
