import type { ReactNode } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'

export type QrReaderProps = {
  /** Comes again and again while a code is in sight. */
  onRead: (text: string) => void
  /** Stands there when the user does not let the app use the camera. */
  denied: ReactNode
  style?: StyleProp<ViewStyle>
  /** Drawn over the picture. */
  children?: ReactNode
}
