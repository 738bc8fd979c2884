import type { ReactNode } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'

export type QrReaderProps = {
  /** Called repeatedly while the camera sees a code. */
  onRead: (text: string) => void
  /** Rendered instead when the user does not let the app use the camera. */
  denied: ReactNode
  style?: StyleProp<ViewStyle>
  /** Rendered over the camera picture. */
  children?: ReactNode
}
