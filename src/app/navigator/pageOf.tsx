import type { ComponentType } from 'react'
import { AppRoute } from '@/config/routes'
import { later } from '@/ui/lazyCode'

/** Every page but the main one and its first tab. */
export type LaterRoute = Exclude<AppRoute, typeof AppRoute.MAIN | typeof AppRoute.FEED>

const usePages = later(() => import('./pages'))

/** The component of a page, whose code need not be there yet. */
export const pageOf = (route: LaterRoute): ComponentType =>
  function LaterPage(props) {
    const Page = usePages().pages[route]()
    return <Page {...props} />
  }
