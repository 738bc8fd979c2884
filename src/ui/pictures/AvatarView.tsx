import type { ReactNode } from 'react'
import { View } from 'react-native'
import { Image } from './Image'
import { useClasses } from '@/ui/theme/theme'

type Props = {
  /** The URL of a picture, or a view such as an icon or the first letter of a name. */
  avatar?: ReactNode
  size?: number
}

export function AvatarView({ avatar, size = 48 }: Props) {
  const tw = useClasses()
  return (
    <View
      style={[
        tw('bg-accentSoft rounded-full border border-line items-center justify-center overflow-hidden'),
        { width: size, height: size },
      ]}
    >
      {typeof avatar === 'string' ? <Image isTrusted uri={avatar} style={{ width: size, height: size }} /> : avatar}
    </View>
  )
}
