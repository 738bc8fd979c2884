import { lazyCode } from '@/ui/lazyCode'

export const useAnimatedViews = lazyCode(() => import('./animatedViews'))
