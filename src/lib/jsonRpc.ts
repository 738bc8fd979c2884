import { ask } from './ask'
import { inTime, TooLateError } from './inTime'

/** In characters. Why a payment has failed is saved with it. */
const LONGEST_REASON = 1000
/** What a node says of a failure, in whatever form. */
export const reasonOf = (said: unknown) =>
  (typeof said === 'string' ? said : (JSON.stringify(said) ?? '')).slice(0, LONGEST_REASON)

/** What a node answers when it refuses a request, and what the wallet answers a dapp. */
export class RpcError extends Error {
  readonly code: number
  readonly data?: unknown
  constructor(message: string, code = -32603, data?: unknown) {
    super(message)
    this.code = code
    this.data = data
  }
}

/** The code of a node's answer when the contract has refused the call. */
export const REVERTED = 3
export const hasReverted = (error: unknown) => error instanceof RpcError && error.code === REVERTED

/** There is no telling whether the node has done what it was asked. */
export class NoAnswerError extends Error {}
/** It has said more than anybody can read. */
export class TooLongError extends NoAnswerError {}

const NODE_TIMEOUT_MS = 10_000

/** Browsers refuse an address with a user name and a password, which go into a header instead. */
function addressAndHeaders(url: string) {
  const { username, password, origin, pathname } = new URL(url)
  const headers: Record<string, string> = { 'Content-Type': 'application/json' }
  if (!username || !password) return { address: url, headers }
  headers.Authorization = `Basic ${btoa(`${decodeURIComponent(username)}:${decodeURIComponent(password)}`)}`
  return { address: `${origin}${pathname}`, headers }
}

/** One call of a node. Fails with an `RpcError` when the node refuses it, and with a `NoAnswerError` when it says nothing. */
export async function jsonRpcRequest(
  url: string,
  method: string,
  params: unknown = [],
  timeoutMs = NODE_TIMEOUT_MS,
): Promise<unknown> {
  const { address, headers } = addressAndHeaders(url)
  const body = JSON.stringify({ id: String(Date.now()), jsonrpc: '2.0', method, params })
  let answer
  try {
    answer = await inTime(timeoutMs, async (signal) => {
      const response = await ask(address, { method: 'POST', headers, body, signal })
      // 429 and 502 to 504 come from what stands before the node: it may have got the request all the same.
      return response.status === 429 || response.status > 501 ? undefined : response.json()
    })
  } catch (error) {
    const Failure = error instanceof RangeError ? TooLongError : NoAnswerError
    // Sites read this text. What fetch itself says may quote the node's address.
    throw new Failure(error instanceof TooLateError ? 'The node took too long to answer.' : 'The node gave no answer.')
  }
  if (typeof answer !== 'object' || answer === null || Array.isArray(answer))
    throw new NoAnswerError('The node gave no answer that can be read.')
  const { error, result } = answer
  if (error) throw new RpcError(reasonOf(error.message ?? error), error.code, error.data)
  if (result === undefined) throw new NoAnswerError('The node returned neither result nor error.')
  return result
}
