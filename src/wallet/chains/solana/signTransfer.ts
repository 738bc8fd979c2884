// Loaded when the first coins are sent: the library is large.
import {
  AccountRole,
  address,
  appendTransactionMessageInstruction,
  type Blockhash,
  compileTransaction,
  createTransactionMessage,
  getBase58Decoder,
  getBase64EncodedWireTransaction,
  getStructEncoder,
  getU32Encoder,
  getU64Encoder,
  type SignatureBytes,
  setTransactionMessageFeePayer,
  setTransactionMessageLifetimeUsingBlockhash,
} from '@solana/kit'
import type { Transfer } from '@/wallet/chains/TransferController'
import type { Signer } from '@/wallet/contract'

const SYSTEM_PROGRAM = address('11111111111111111111111111111111')
const TRANSFER = 2
const transferData = getStructEncoder([
  ['instruction', getU32Encoder()],
  ['lamports', getU64Encoder()],
])

/** The whole transaction as nodes take it, and its signature, by which everybody knows it. */
export async function signTransfer(
  { from, to, amount }: Transfer,
  lifetime: { blockhash: string; lastValidBlockHeight: bigint },
  signer: Signer,
) {
  const payer = address(from)
  const empty = setTransactionMessageFeePayer(payer, createTransactionMessage({ version: 0 }))
  const message = setTransactionMessageLifetimeUsingBlockhash({ ...lifetime, blockhash: lifetime.blockhash as Blockhash }, empty)
  const instruction = {
    programAddress: SYSTEM_PROGRAM,
    accounts: [
      { address: payer, role: AccountRole.WRITABLE_SIGNER },
      { address: address(to), role: AccountRole.WRITABLE },
    ],
    data: transferData.encode({ instruction: TRANSFER, lamports: amount }),
  }
  const { messageBytes } = compileTransaction(appendTransactionMessageInstruction(instruction, message))
  const signature: SignatureBytes = await signer.signTransaction(messageBytes)
  return {
    hash: getBase58Decoder().decode(signature),
    wire: getBase64EncodedWireTransaction({ messageBytes, signatures: { [payer]: signature } }),
  }
}
