import type { ReactNode } from 'react'
import { View } from 'react-native'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'

type Props = {
  title: string
  value: string
  type?: (typeof TextType)[keyof typeof TextType]
  /** Shown at the right end of the line. */
  children?: ReactNode
}

/** A number below its title. */
export function Figure({ title, value, type = TextType.BodyLargeBold, children }: Props) {
  const tw = useClasses()
  return (
    <View>
      <Text type={TextType.BodySmall} label={title} twClassName="text-secondary" />
      <View style={tw('flex-row items-center justify-between gap-3')}>
        <Text type={type} label={value} numberOfLines={1} adjustsFontSizeToFit twClassName="shrink" />
        {children}
      </View>
    </View>
  )
}
