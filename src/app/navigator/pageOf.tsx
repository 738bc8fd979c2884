import type { ComponentType } from 'react'
import { AppRoute } from '@/config/routes'
import { lazyCode } from '@/ui/lazyCode'

/** The pages whose code is loaded later: all but the main page and its first tab. */
export type LaterRoute = Exclude<AppRoute, typeof AppRoute.MAIN | typeof AppRoute.FEED>

const usePages = lazyCode(() => import('./pages'))

/** The component for a page, whose code need not be loaded yet. */
export const pageOf = (route: LaterRoute): ComponentType =>
  function LaterPage(props) {
    const Page = usePages().pages[route]()
    return <Page {...props} />
  }
