import { evmChains, SOLANA } from './chains/addresses.ts'
import type { Rule, Steering } from './steering.ts'
import { serverTime } from './world.ts'
import { giveCode } from './world/chats.ts'

/** An invalid control call. The message tells the caller what is wrong. */
export class Fault extends Error {}

const isCount = (value: unknown) => Number.isInteger(value) && Number(value) >= 0

const ruleFields: Record<keyof Rule, { takes: string; fits: (value: unknown) => boolean }> = {
  path: {
    takes: 'a path such as "general/get_current_ts", or "*" for every path',
    fits: (value) => !!value && typeof value === 'string',
  },
  method: { takes: 'an HTTP method in capitals', fits: (value) => typeof value === 'string' && /^[A-Z]+$/.test(value) },
  times: { takes: 'a number of answers from 1 on', fits: (value) => isCount(value) && value !== 0 },
  delay: { takes: 'whole milliseconds', fits: isCount },
  status: {
    takes: 'an HTTP status from 200 to 599',
    fits: (value) => isCount(value) && Number(value) >= 200 && Number(value) < 600,
  },
  body: { takes: 'any JSON', fits: () => true },
  drop: { takes: 'true or false', fits: (value) => typeof value === 'boolean' },
}

function readRule(fields: Record<string, unknown>) {
  for (const [name, value] of Object.entries({ path: undefined, ...fields })) {
    if (!Object.hasOwn(ruleFields, name)) throw new Fault(`A rule has no "${name}", only ${Object.keys(ruleFields).join(', ')}.`)
    const { takes, fits } = ruleFields[name as keyof Rule]
    if (!fits(value)) throw new Fault(`The "${name}" of a rule takes ${takes}.`)
  }
  return fields as Rule
}

function readChat({ code, type, name }: Record<string, unknown>) {
  if (typeof code !== 'string' || typeof name !== 'string' || (type !== 'TELEGRAM' && type !== 'DISCORD'))
    throw new Fault('A chat takes a "code", a "type", TELEGRAM or DISCORD, and a "name".')
  return { code, type, name } as const
}

function readBody(text: string): Record<string, unknown> {
  let body: unknown
  try {
    body = JSON.parse(text || '{}')
  } catch {
    throw new Fault('The body is no JSON.')
  }
  if (typeof body !== 'object' || !body || Array.isArray(body)) throw new Fault('The body must be a JSON object.')
  return body as Record<string, unknown>
}

/** Carries out a call under /_sandbox/ and returns its answer. Throws a Fault if the call is invalid. */
export function control(steering: Steering, call: string, query: URLSearchParams, text: string, origin: string): object {
  const body = readBody(text)
  switch (call) {
    case 'GET requests': {
      const path = query.get('path')
      return steering.requests.filter((request) => !path || request.path === path)
    }
    case 'POST rules':
      steering.rules.push(readRule(body))
      return {}
    case 'DELETE rules':
      steering.rules = []
      return {}
    case 'POST clock':
      if (typeof body.offset !== 'number') throw new Fault('The clock takes an "offset" in seconds from now.')
      steering.world.clockOffset = body.offset
      steering.world.stoppedAt = body.isStopped ? Date.now() / 1000 : undefined
      return { now: serverTime(steering.world) }
    case 'POST chats':
      if (!giveCode(steering.world, readChat(body))) throw new Fault('Nobody has this code, or it has been used.')
      return {}
    case 'GET world':
      return {
        chains: Object.fromEntries(
          Object.entries({ ...evmChains, [SOLANA]: {} }).map(([id, contracts]) => [
            id,
            { node: `${origin}/node/${id}`, ...contracts },
          ]),
        ),
        mails: steering.world.mails,
      }
    case 'POST reset':
      steering.reset()
      return {}
    default:
      throw new Fault(
        `There is no "${call}". There are GET requests, POST rules, DELETE rules, POST clock, POST chats, GET world and POST reset.`,
      )
  }
}
