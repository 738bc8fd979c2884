import { type ComponentType, type ReactNode, useEffect, useState } from 'react'
import { LoadingView } from './LoadingView'

/** True for the first 400 ms of a view. */
export function useIsFirstTime() {
  const [isFirst, setIsFirst] = useState(true)
  useEffect(() => {
    const timer = setTimeout(() => setIsFirst(false), 400)
    return () => clearTimeout(timer)
  }, [])
  return isFirst
}

/** Keeps the costly part of a screen back until the screen has moved in. */
export function FirstMountLoading({
  MountComponent = LoadingView,
  children,
}: {
  MountComponent?: ComponentType
  children: ReactNode
}) {
  return useIsFirstTime() ? <MountComponent /> : children
}
