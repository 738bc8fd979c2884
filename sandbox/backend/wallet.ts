import type { Domain } from './domain.ts'
import { countMark } from './user.ts'

export const wallet: Domain = {
  post: {
    add_txn() {},
    update_txn() {},
    mark_backup: ({ encoded_info }, world, caller) => countMark(world, caller, 'backup', encoded_info),
  },
}
