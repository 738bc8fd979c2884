import type { ViewProps } from 'react-native'

export type LoopingProps = ViewProps & {
  /**
   * `breathing` fades out and in. It stops after 20 cycles, since an endless animation would keep the phone busy. With reduced
   * motion, `breathing` stands still and `turning` fades instead.
   */
  motion: 'breathing' | 'turning'
}
