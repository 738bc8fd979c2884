import type { World } from '../world.ts'
import { type Caller, type Family, type Params, Refusal } from './family.ts'
import { general } from './general.ts'

const families = new Map<string, Family>(Object.entries({ general }))

/** The back end's answer to `family/operation`. */
export function answer(method: string, path: string, ...asked: [Params, World, Caller]): { status: number; body: object } {
  const [family = '', operation = ''] = path.split('/')
  const operations = families.get(family)?.[method.toLowerCase() as keyof Family] ?? {}
  const handler = Object.hasOwn(operations, operation) && operations[operation]
  if (!handler) return { status: 404, body: { result: 'error_not_found', data: { Message: `There is no ${method} ${path}` } } }
  try {
    return { status: 200, body: { result: 'success', data: handler(...asked) ?? {} } }
  } catch (refusal) {
    if (!(refusal instanceof Refusal)) throw refusal
    return { status: 200, body: { result: refusal.code, data: { Message: refusal.message } } }
  }
}
