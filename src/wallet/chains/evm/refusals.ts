import { hasReverted, NoAnswerError, REVERTED, RpcError } from '@/lib/jsonRpc'

/** How nodes say that a contract refuses a call or cannot go on with it, if they do not name a reason of the contract's own. */
const STOPPED =
  /revert|always failing|out ?of ?gas|gas required exceeds|op ?code|(invalid|bad) ?(instruction|jump|operation)|stack ?(under|over)flow|vm execution error|evm error/i
/** A text, the number of a panic, or an error that only the contract knows. */
const isReason = (data: unknown) => typeof data === 'string' && /^(reverted )?0x[\da-f]{8,}$/i.test(data)

/** Many nodes give the refusal of a contract the code that they have for everything. */
export function withRevertCode(error: unknown, isCall: boolean) {
  if (!(error instanceof RpcError)) return error
  // What coins alone take some nodes cannot tell: there only a plain refusal is one.
  const isRefusal = isReason(error.data) || (isCall ? STOPPED : /revert/i).test(error.message)
  return isRefusal ? new RpcError(error.message, REVERTED, error.data) : error
}

/** What has come of a question to a contract. A node that is busy, or has had too many of them, says nothing of what the contract answers. */
export function ofContract(error: unknown) {
  const refusal = withRevertCode(error, true)
  return refusal instanceof RpcError && !hasReverted(refusal) ? new NoAnswerError(refusal.message) : refusal
}
