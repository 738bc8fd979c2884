import { once } from 'es-toolkit'
import type { Hex } from 'viem'
import { parseAbi } from 'viem/utils'
import { NoAnswerError, TooLongError } from '@/lib/jsonRpc'
import type { EvmNode } from './EvmNode'

/** Makes many calls at once. It stands at the same place on practically all chains. */
const BATCH = '0xcA11bde05977b3631167028862bE2a173976CA11'
const abi = once(() =>
  parseAbi([
    'struct Call { address target; bool mayFail; bytes data; }',
    'struct Result { bool isDone; bytes data; }',
    'function aggregate3(Call[] calls) view returns (Result[])',
  ]),
)

type Question = { target: string; data: Hex }

/** Nothing where contracts refuse, or say more than anybody can read. Fails when the node itself does not answer. */
async function answerOf<Answer>(question: Promise<Answer>) {
  try {
    return await question
  } catch (failure) {
    if (failure instanceof NoAnswerError && !(failure instanceof TooLongError)) throw failure
    return undefined
  }
}

/**
 * What contracts answer, in one call of the node; "0x" for nothing. One of them could use up what the others need, or say too much for
 * all: whoever is silent among many is asked once more by himself.
 */
export async function askMany(node: EvmNode, questions: Question[]): Promise<Hex[]> {
  const args = [questions.map((question) => ({ ...question, mayFail: true }))]
  const call = { address: BATCH, abi: abi(), functionName: 'aggregate3', args }
  const answers = await answerOf(node.read<{ isDone: boolean; data: Hex }[]>(call))
  return Promise.all(
    questions.map(async ({ target, data }, place) => {
      const answer = answers?.[place]
      if (answer?.isDone) return answer.data
      return (await answerOf(node.ask('eth_call', { to: target, data }, 'latest'))) ?? '0x'
    }),
  )
}
