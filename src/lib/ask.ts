import { joinBytes } from './joinBytes'

/** In bytes. The longest answers, lists and graphs of hundreds of entries, stay far below. */
const LONGEST = 5_000_000

/** Counted as it arrives: the headers may tell the length of the packed body, or none. */
async function read({ body }: Response, most: number) {
  const parts: Uint8Array[] = []
  let length = 0
  const reader = body?.getReader()
  for (let part = await reader?.read(); part?.value; part = await reader!.read()) {
    parts.push(part.value)
    length += part.value.length
    if (length > most) throw new RangeError('The answer is too long.')
  }
  return joinBytes(parts)
}

/**
 * In place of `fetch`: what any address answers, of at most so many bytes. More fails, as does what is no JSON. The signal is that of
 * `inTime`, which ends the request then too.
 */
export async function ask(address: string, request: RequestInit & { signal: AbortSignal }, most = LONGEST) {
  const answer = await fetch(address, request)
  const bytes = () => read(answer, most)
  const text = async () => new TextDecoder().decode(await bytes())
  return { ok: answer.ok, status: answer.status, bytes, text, json: async (): Promise<any> => JSON.parse(await text()) }
}
