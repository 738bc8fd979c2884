import { later } from '@/ui/lazyCode'

export const useAnimatedViews = later(() => import('./animatedViews'))
