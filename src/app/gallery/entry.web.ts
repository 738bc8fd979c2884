import { type ComponentType, lazy } from 'react'

export const Gallery: ComponentType | undefined =
  location.pathname === '/gallery' ? lazy(() => import('./Gallery.web')) : undefined
