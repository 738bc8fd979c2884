import type { Address, Hex } from 'viem'
import { decodeFunctionData, encodeFunctionData, parseAbi, toFunctionSelector } from 'viem/utils'
import { toWhole, type Whole } from '@/lib/exact'

const abi = parseAbi([
  'function transfer(address to, uint256 amount)',
  'function transferFrom(address from, address to, uint256 tokenId)',
  'function safeTransferFrom(address from, address to, uint256 tokenId)',
  'function safeTransferFrom(address from, address to, uint256 tokenId, bytes data)',
  // Where there are several of one kind.
  'function safeTransferFrom(address from, address to, uint256 tokenId, uint256 amount, bytes data)',
  // Tokens that call their new owner at once.
  'function transferAndCall(address to, uint256 amount)',
  'function transferAndCall(address to, uint256 amount, bytes data)',
  'function send(address to, uint256 amount, bytes data)',
  'function approve(address spender, uint256 amount)',
  // At a contract that spends for others.
  'function approve(address token, address spender, uint160 amount, uint48 expiration)',
  'function increaseAllowance(address spender, uint256 amount)',
  'function increaseApproval(address spender, uint256 amount)', // Its older name.
  'function approveAndCall(address spender, uint256 amount)',
  'function approveAndCall(address spender, uint256 amount, bytes data)',
  'function setApprovalForAll(address spender, bool isAllowed)',
  'function setOperator(address spender, bool isAllowed)',
  'function authorizeOperator(address spender)',
])

/** Any case of letters will do in an address. */
const plain = (address: string) => address.toLowerCase() as Address

export const tokenTransfer = (to: string, amount: bigint) =>
  encodeFunctionData({ abi, functionName: 'transfer', args: [plain(to), amount] })

export const nftTransfer = (from: string, to: string, tokenId: Whole) =>
  encodeFunctionData({ abi, functionName: 'transferFrom', args: [plain(from), plain(to), toWhole(tokenId)] })

/** What call data asks of a token or an NFT; nothing when it is another call, or none. */
export function readCall(data?: string) {
  try {
    return decodeFunctionData({ abi, data: data as Hex })
  } catch {
    return undefined
  }
}

/**
 * Whether call data asks for one of these in a form that cannot be read: too short, or with a value that is none. Contracts
 * of older compilers take that all the same.
 */
export const isGarbled = (data = '') =>
  !readCall(data) && abi.some((call) => toFunctionSelector(call) === data.slice(0, 10).toLowerCase())
