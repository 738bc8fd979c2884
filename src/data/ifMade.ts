import type { End } from '@/store/runner'
import { isRefusal } from './isRefusal'

/**
 * For what nobody should create or pay twice. When the line breaks it may be there all the same, and only the answer is lost: `find`
 * looks for it, and has nothing to give where it is not there.
 */
export async function ifMade<Record>(end: End<Record> | undefined, find: () => Promise<Record | undefined>) {
  if (end?.as !== 'failed' || isRefusal(end.error)) return end
  const record = await find()
  return record === undefined ? end : ({ as: 'done', record } as const)
}
