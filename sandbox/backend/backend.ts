import type { World } from '../world.ts'
import { auth } from './auth.ts'
import { type Caller, type Domain, type Params, Refusal } from './domain.ts'
import { general } from './general.ts'
import { graph } from './graph.ts'
import { integration } from './integration.ts'
import { label } from './label.ts'
import { notification } from './notification.ts'
import { onchain } from './onchain.ts'
import { partner } from './partner.ts'
import { smartTrader } from './smartTrader.ts'
import { user } from './user.ts'
import { wallet } from './wallet.ts'

const domains = new Map<string, Domain>(
  Object.entries({
    auth,
    general,
    graph,
    integration,
    label,
    notification,
    onchain,
    partner,
    smart_trader: smartTrader,
    user,
    wallet,
  }),
)

/** The back end's answer to `domain/operation`. */
export async function answer(method: string, path: string, ...asked: [Params, World, Caller]) {
  const [domain = '', operation = ''] = path.split('/')
  const operations = domains.get(domain)?.[method.toLowerCase() as keyof Domain] ?? {}
  const handler = Object.hasOwn(operations, operation) && operations[operation]
  if (!handler) return { status: 404, body: { result: 'error_not_found', data: { Message: `There is no ${method} ${path}` } } }
  try {
    return { status: 200, body: { result: 'success', data: (await handler(...asked)) ?? {} } }
  } catch (refusal) {
    if (!(refusal instanceof Refusal)) throw refusal
    return { status: 200, body: { result: refusal.code, data: { Message: refusal.message, ...refusal.data } } }
  }
}
