import { later } from './lazyCode'

export const useMoving = later(() => import('./moving'))
