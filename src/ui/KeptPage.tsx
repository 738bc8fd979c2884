import { type ReactNode, useContext } from 'react'
import { StyleSheet, View } from 'react-native'
import { IsInFront } from '@/store/front'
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
    <IsInFront.Provider value={useContext(IsInFront) && isInFront}>{children}</IsInFront.Provider>
  </View>
)

const away: object = { opacity: 0, visibility: 'hidden' } // Phones know the former alone.
