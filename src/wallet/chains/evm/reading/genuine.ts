import { toLowerCaseEquals } from '@/lib/address'
import type { Leave } from './approvals'

/** Makes many calls at once, for anybody. It stands at the same place on all chains, as the next one does. */
export const BATCH = '0xcA11bde05977b3631167028862bE2a173976CA11'
/** People let this one spend a token for good, and it lets others do so for a time. */
export const DEPUTY = '0x000000000022D473030F116dDEE9F6B43aC78BA3'

/** Exchanges call the chain's coin so. */
export const COIN = `0x${'e'.repeat(40)}`

/** Exchanges and banks whose code is known, by chain. */
const contracts: Record<number, string[]> = {
  1: [
    '0x7a250d5630B4cF539739dF2C5dAcb4c659F2488D',
    '0xE592427A0AEce92De3Edee1F18E0157C05861564',
    '0x87870Bca3F3fD6335C3F4ce8392D69350B4fA4E2',
  ],
  10: ['0xE592427A0AEce92De3Edee1F18E0157C05861564', '0x794a61358D6845594F94dc1DB02A252b5b4814aD'],
  56: ['0x10ED43C718714eb63d5aA57B78B54704E256024E', '0x6807dc923806fE8Fd134338EABCA509979a7e0cB'],
  137: [
    '0xa5E0829CaCEd8fFDD4De3c43696c57F7D7A678ff',
    '0xE592427A0AEce92De3Edee1F18E0157C05861564',
    '0x794a61358D6845594F94dc1DB02A252b5b4814aD',
  ],
  8453: ['0x4752ba5DBc23f44D87826276BF6Fd6b1C372aD24', '0xA238Dd80C259a72e81d7e4664a9801593F98d1c5'],
  42161: ['0xE592427A0AEce92De3Edee1F18E0157C05861564', '0x794a61358D6845594F94dc1DB02A252b5b4814aD'],
  43114: ['0x794a61358D6845594F94dc1DB02A252b5b4814aD'],
}

/** Here others carry out what people have signed, at their price or a better one. They stand at the same places on all chains. */
const markets = [
  '0x9008D19f58AAbD9eD0D60971565AA8510560ab41',
  '0x111111125421cA6dc452d289314280a0f8842A65',
  '0xDef1C0ded9bec7F1a1670819833240f027b25EfF',
]
/** The others give nothing for what is no token. */
export const paysCoins = (address?: string) => toLowerCaseEquals(markets[0], address)
export const isMarket = (address?: string) => markets.some((market) => toLowerCaseEquals(market, address))

/** The same for NFTs. */
const nftMarkets = ['0x00000000000000ADc04C56Bf30aC9d3c0aAF14dC', '0x0000000000000068F116a894984e2DB1123eB395']
export const isNftMarket = (address?: string) => nftMarkets.some((market) => toLowerCaseEquals(market, address))

/**
 * Whether a contract is sure to do what a call says, and no more. Anybody can make one that takes calls of the same names, and does with
 * them what he likes.
 */
export const isGenuine = (chainId: number, address?: string) =>
  [DEPUTY, ...(contracts[chainId] ?? [])].some((genuine) => toLowerCaseEquals(genuine, address))

/** The older ones of its kind do the same. */
const batches = [
  BATCH,
  '0xeefBa1e63905eF1D7ACbA5a8513c70307C1cE441',
  '0x5BA1e12693Dc8F9c48aAD8770482f4739bEeD696',
  '0x1F98415757620B543A52E61c46B32eB19261F984',
  // Shared accounts and relays have it done by these.
  '0x40A2aCCbd92BCA938b02010E17A5b8929b49130D',
  '0x9641d764fc13c8B624c04430C7356C1C7C8102e2',
  '0xA1dabEF33b3B82c7814B6D82A79e50F4AC44102B',
  '0xaBcC9b596420A9E9172FD5938620E265a0f9Df92',
  // These make new accounts for anybody, by whatever call he names.
  '0x7fc98430eAEdbb6070B35B39D798725049088348',
  '0xEFC2c1444eBCC4Db75e7613d20C6a62fF67A167C',
]

/** Whether leave to spend is leave for everybody. */
export const isForAnybody = ({ spender, units }: Pick<Leave, 'spender' | 'units'>) =>
  batches.some((batch) => toLowerCaseEquals(batch, spender)) && units !== 0n && units !== 'none'
