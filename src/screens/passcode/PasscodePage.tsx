import type { ReactNode } from 'react'
import { View } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { HeaderView } from '@/ui/pages/HeaderView'
import { Icon } from '@/ui/icons/Icon'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { responsive } from '@/ui/theme/responsive'
import { useAppColor, useClasses, useScreen } from '@/ui/theme/theme'

type Props = {
  title: string
  text: string
  /** Tells the user why the wallet must be unlocked. */
  purpose?: string
  /** Called by the back button. By default, the button goes one screen back. */
  onBack?: () => void
  disableBack?: boolean
  /** The passcode entry, or the countdown of a lock-down. */
  children: ReactNode
}

/** The layout of all pages about the passcode. */
export function PasscodePage({ title, text, purpose, onBack, disableBack, children }: Props) {
  const tw = useClasses()
  const { accentPrimary } = useAppColor()
  const screen = useScreen()
  return (
    <SafeAreaView style={tw('flex-1 bg-page')}>
      <HeaderView onBack={onBack} disableBack={disableBack} />
      <View style={tw('flex-1 items-center px-4')}>
        <View style={tw('grow')} />
        <Icon name="IconPadLock" size={responsive(64, screen)} color={accentPrimary} />
        <Text role="heading" type={TextType.DisplaySmall} label={title} twClassName="mt-4 text-center" />
        <Text type={TextType.BodyMedium} label={text} twClassName="mt-1 text-center text-secondary" />
        {purpose && <Text type={TextType.BodyMediumBold} label={purpose} twClassName="mt-3 text-center" />}
        {children}
      </View>
    </SafeAreaView>
  )
}
