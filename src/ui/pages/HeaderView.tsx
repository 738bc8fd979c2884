import { Children, type ReactNode } from 'react'
import { View } from 'react-native'
import { strings } from '@/i18n/strings'
import { IconButton } from '@/ui/press/IconButton'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { useGoBack } from '@/ui/ownPage'

type Props = {
  title?: string
  titleType?: (typeof TextType)[keyof typeof TextType]
  /** Replaces going back one screen. */
  onBack?: () => void
  /** Hides the arrow, for a screen that must not be left. */
  disableBack?: boolean
  /** At most two icon buttons, at the right end. */
  children?: ReactNode
}

/** The header of a screen, from edge to edge. It has no background of its own. */
export function HeaderView({ title, titleType = TextType.HeadingMedium, onBack, disableBack, children }: Props) {
  const tw = useClasses()
  const goBack = useGoBack()
  // The space for buttons beside the title. It is the same on both sides, to keep the title centred.
  const aside = 16 + 40 * Math.max(1, Children.toArray(children).length)
  return (
    <View style={tw('w-full h-11 px-4 flex-row items-center justify-between')}>
      {title ? (
        <View style={[tw('absolute top-0 bottom-0 items-center justify-center'), { left: aside, right: aside }]}>
          <Text role="heading" label={title} type={titleType} numberOfLines={1} adjustsFontSizeToFit minimumFontScale={0.75} />
        </View>
      ) : null}
      {disableBack ? <View /> : <IconButton icon="IconArrowLeft" label={strings('spoken.back')} onPress={onBack ?? goBack} />}
      <View style={tw('flex-row items-center gap-4')}>{children}</View>
    </View>
  )
}
