import type { ReactNode } from 'react'
import { View } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { Button } from '@/ui/press/Button'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'

type Props = {
  /** Fills the page behind everything else. */
  backdrop?: ReactNode
  header?: ReactNode
  /** About 160 points high. */
  picture: ReactNode
  title: string
  text?: string
  /** A button with the one action that helps. */
  action?: { title: string; onPress: () => void }
  /** Between the text and the button. */
  children?: ReactNode
}

/** Fills a page to explain why it has no content. */
export function PageNotice({ backdrop, header, picture, title, text, action, children }: Props) {
  const tw = useClasses()
  return (
    <SafeAreaView style={tw('flex-1 bg-page')}>
      {backdrop}
      {header}
      <View style={tw('flex-1 p-6 items-center justify-center')}>
        {picture}
        <Text role="heading" type={TextType.HeadingXLarge} label={title} twClassName="mt-6 text-center" />
        {text && <Text label={text} twClassName="mt-2 text-center text-secondary" />}
        {children}
        {action && (
          <View style={tw('mt-6 w-full')}>
            <Button {...action} />
          </View>
        )}
      </View>
    </SafeAreaView>
  )
}
