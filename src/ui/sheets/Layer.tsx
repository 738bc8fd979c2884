import { Suspense, useEffect } from 'react'
import { modality } from '@/platform/modality'
import { useAnimatedViews } from '@/ui/motion/useAnimatedViews'
import type { LayerProps } from './OpenLayer'
import { useTurn } from './useTurn'

/**
 * The base of every sheet and dialog: backdrop, stacking order, back button, focus and animation. A closed sheet renders nothing,
 * so the app can start without the animation code.
 */
export function Layer(props: LayerProps) {
  const state = useTurn(props.visible ?? false)
  const isComing = state.turn === 'waiting' && !state.isAway
  useEffect(() => {
    // Closes the keyboard before the sheet renders. Later it could be open for a text field in the sheet.
    if (isComing) modality.endTyping()
  }, [isComing])
  return state.turn ? (
    <Suspense>
      <AnimatedLayer {...props} {...state} />
    </Suspense>
  ) : null
}

function AnimatedLayer(props: LayerProps & ReturnType<typeof useTurn>) {
  const { OpenLayer } = useAnimatedViews()
  return <OpenLayer {...props} />
}
