import type { ViewProps } from 'react-native'

export type LoopingProps = ViewProps & {
  /**
   * What breathes comes to rest after 20 breaths: nobody looks at it for that long, and it would keep the phone busy for ever. Where
   * the user wants no motion it stands still, and what turns breathes.
   */
  motion: 'breathing' | 'turning'
}
