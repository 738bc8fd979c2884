import type { ReactNode } from 'react'
import { View } from 'react-native'
import { Image } from '@/ui/pictures/Image'
import { Images } from '@/ui/pictures/Images'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'

type Props = {
  title?: string
  /** One short sentence. */
  message: string
  /** 72 points high, unless it is an icon. */
  picture?: ReactNode
  /** A small, quiet button with the one action that helps. */
  children?: ReactNode
}

/** Shown in place of a list or page that is empty. It fills the available space, with its content a little above the middle. */
export function EmptyView({ title, message, picture, children }: Props) {
  const tw = useClasses()
  return (
    <View style={tw('grow items-center px-8 py-4')}>
      <View style={{ flexGrow: 3 }} />
      {picture ?? <Image source={Images.imgEmptyMessageImage} twStyle="w-18 h-18" />}
      {title && <Text role="heading" type={TextType.HeadingLarge} label={title} twClassName="mt-3 text-center" />}
      <Text type={TextType.BodyMedium} twClassName="mt-3 mb-3 text-center text-secondary">
        {message}
      </Text>
      {children}
      <View style={{ flexGrow: 5 }} />
    </View>
  )
}
