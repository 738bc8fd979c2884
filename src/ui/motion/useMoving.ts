import { later } from '@/ui/lazyCode'

export const useMoving = later(() => import('./moving'))
