import { requestsOf } from '@/store/request'
import { accounts } from './accounts'
import type { RootState } from './state'

export const request = requestsOf<RootState>(accounts)
