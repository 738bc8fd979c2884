import { type ReactNode, useEffect } from 'react'
import { type SharedValue, useAnimatedReaction, useSharedValue, withTiming } from 'react-native-reanimated'
import { PlaceContext, usePlace } from '@/store/front'
import { type TabPlace, TabPlaceContext } from './tabPlace'

type Props = Pick<TabPlace, 'room' | 'folded'> & {
  index: number
  isSelected: boolean
  /** The place of the tab that is seen; between two while they move. */
  position: SharedValue<number>
  children: ReactNode
}

/** One tab. While it is seen, the page's header folds as far as the tab is scrolled. */
export function Tab({ index, isSelected, position, room, folded, children }: Props) {
  const offset = useSharedValue(0)
  const place = usePlace(isSelected)
  useAnimatedReaction(
    () => Math.min(1, Math.max(0, offset.get() / room)),
    (share, last) => {
      if (last === null || share === last || Math.round(position.get()) !== index) return
      folded.set(share - folded.get() > 0.5 ? withTiming(share) : share)
    },
  )
  // Whoever comes to a tab that begins under the header sees the header again.
  useEffect(() => {
    const share = offset.get() / room
    if (isSelected && share < 1) folded.set(withTiming(Math.max(0, share)))
  }, [isSelected, offset, room, folded])
  return (
    <TabPlaceContext value={{ room, folded, offset }}>
      <PlaceContext value={place}>{children}</PlaceContext>
    </TabPlaceContext>
  )
}
