import { Suspense, useEffect } from 'react'
import { modality } from '@/platform/modality'
import { useMoving } from '@/ui/motion/useMoving'
import type { LayerProps } from './Raised'
import { useTurn } from './useTurn'

/**
 * What every sheet and dialog stands on: the dark behind it, its place among the others, back button, focus, motion. Most
 * sheets of a page are never opened: those cost no more than their turn, and the start runs no code that moves them.
 */
export function Layer(props: LayerProps) {
  const place = useTurn(props.visible ?? false)
  const isComing = place.turn === 'waiting' && !place.isAway
  useEffect(() => {
    if (isComing) modality.endTyping() // Before its content is there, which may have a field of its own.
  }, [isComing])
  return place.turn ? (
    <Suspense>
      <Moving {...props} {...place} />
    </Suspense>
  ) : null
}

function Moving(props: LayerProps & ReturnType<typeof useTurn>) {
  const { Raised } = useMoving()
  return <Raised {...props} />
}
