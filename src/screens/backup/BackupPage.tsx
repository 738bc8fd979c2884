import type { ReactNode } from 'react'
import { ScrollView, View } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { Button } from '@/ui/press/Button'
import { HeaderView } from '@/ui/pages/HeaderView'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'

type Props = {
  title: string
  onBack: () => void
  action: { title: string; onPress: () => void }
  /** A text under the button. */
  note?: string
  children: ReactNode
}

/** The layout of each backup step. The button stays on the screen while the content scrolls. */
export function BackupPage({ title, onBack, action, note, children }: Props) {
  const tw = useClasses()
  return (
    <SafeAreaView style={tw('flex-1 bg-card')}>
      <HeaderView title={title} onBack={onBack} />
      <ScrollView style={tw('flex-1 bg-page')} contentContainerStyle={tw('grow p-4')}>
        {children}
      </ScrollView>
      <View style={tw('px-4 py-3 gap-2 border-t border-line')}>
        <Button {...action} />
        {note ? <Text type={TextType.BodySmall} label={note} twClassName="text-center text-secondary" /> : null}
      </View>
    </SafeAreaView>
  )
}

export const Heading = ({ title, text }: { title: string; text: string }) => (
  <>
    <Text role="heading" type={TextType.HeadingXLarge} label={title} twClassName="mt-6 text-center" />
    <Text type={TextType.BodyMedium} label={text} twClassName="mt-1 mb-6 text-center text-secondary" />
  </>
)
