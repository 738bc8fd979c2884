import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { PlaceContext, usePlace } from '@/store/front'
import { beneath } from './sheets/useTurn'

/**
 * One of several pages in the same place, of which one is in front. The others keep their state, their place and also
 * their size: a list that is laid out at a height of 0 draws all its rows.
 */
export const KeptPage = ({ isInFront, children }: { isInFront: boolean; children: ReactNode }) => (
  <View
    style={[StyleSheet.absoluteFill, !isInFront && away]}
    pointerEvents={isInFront ? 'auto' : 'none'}
    {...beneath(!isInFront)}
  >
    <PlaceContext value={usePlace(isInFront)}>{children}</PlaceContext>
  </View>
)

/** Phones know the former alone. The latter spares a browser all work on what nobody sees. */
const away: object = { opacity: 0, contentVisibility: 'hidden' }
