import { useEffect, useEffectEvent } from 'react'
import { modality } from '@/platform/modality'

/** Hears every press on "back" while the view is there, in place of the navigation and of what lies beneath. */
export function useBackHandler(onBack: () => unknown, isActive = true) {
  const back = useEffectEvent(onBack)
  useEffect(() => (isActive ? modality.watchBack(() => back()) : undefined), [isActive])
}
