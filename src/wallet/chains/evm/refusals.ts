import { hasReverted, NoAnswerError, REVERTED, RpcError } from '@/lib/jsonRpc'

/** What nodes write when a contract reverts or cannot finish, if they return no revert data. */
const REVERT_MESSAGE =
  /revert|always failing|out ?of ?gas|gas required exceeds|op ?code|(invalid|bad) ?(instruction|jump|operation)|stack ?(under|over)flow|vm execution error|evm error/i
/** Revert data: an error message, a panic code or a custom error of the contract. */
const isRevertData = (data: unknown) => typeof data === 'string' && /^(reverted )?0x[\da-f]{8,}$/i.test(data)

/** Many nodes report a revert with the code that they use for all errors. This replaces it with `REVERTED`. */
export function withRevertCode(error: unknown, isCall: boolean) {
  if (!(error instanceof RpcError)) return error
  // For plain coin transfers only the word "revert" counts. Some nodes cannot estimate their gas, and answer with one of the
  // other messages.
  const isRefusal = isRevertData(error.data) || (isCall ? REVERT_MESSAGE : /revert/i).test(error.message)
  return isRefusal ? new RpcError(error.message, REVERTED, error.data) : error
}

/**
 * For a failed contract call: every error except a revert becomes a `NoAnswerError`, because a busy node or a rate limit says
 * nothing about the contract.
 */
export function contractCallError(error: unknown) {
  const refusal = withRevertCode(error, true)
  return refusal instanceof RpcError && !hasReverted(refusal) ? new NoAnswerError(refusal.message) : refusal
}
