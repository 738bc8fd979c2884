import { later } from './later'

export const useMoving = later(() => import('./moving'))
