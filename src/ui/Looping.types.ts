import type { ViewProps } from 'react-native'

export type LoopingProps = ViewProps & {
  /** Where the user wants no motion, what breathes stands still, and what turns breathes. */
  motion: 'breathing' | 'turning'
}
