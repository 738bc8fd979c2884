/*
 * Checks what evmFamily tells a user before he signs: describeRequest for transactions,
 * describeMessage for typed data, and countGiven for one amount. No network is involved, since the
 * controller here answers from a fixed map or rejects. Small encoders build the calls and signed
 * builds the messages; verdictOf and given then boil each description down to one phrase, which is
 * compared with the one in the table. The tables are built while the module loads, so helpers and
 * constants that their rows use must stand above them. Each description gets a fresh Budget
 * through reading, so no case spends what another needs.
 */
import { encodeFunctionData, pad, parseAbi, toHex, zeroAddress, zeroHash } from 'viem'
import { expect, test } from 'vitest'
import type { TransactionMeta } from '@/data/engine/chainRecords'
import { Budget } from '@/lib/Budget'
import type { Approval, Described, Unread } from '@/wallet/chains/ChainFamily'
import type { EvmController } from '@/wallet/chains/evm/EvmController'
import { evmFamily } from '@/wallet/chains/evm/evmFamily'
import { countGiven } from './assets'
import { readTyped } from './typedData'

// What people sign every day, and what thieves have them sign: the first must not frighten anybody, the second must not look harmless.

const me = '0xf39fd6e51aad88f6f4ce6ab8827279cfff9c00aa'
/**
 * Lower case matters: viem takes an address in lower case without a checksum, while one in mixed
 * case has to match it. The node below reports no code here, so this address can be a friend who
 * is paid, a thief who gets leave, or a token that nobody knows.
 */
const stranger = '0x71c7656ec7ab88b098defb751b7401b5f6d8976f'
/**
 * The map of answers holds no leave to spend for this address, so expectations about calls to it
 * carry no "up to" part, in contrast to those for the bank, the shop and the router.
 */
const exchange = '0xe592427a0aece92de3edee1f18e0157c05861564'
/** All of these are the user's. */
const own = {
  DAI: '0x6b175474e89094c44da98b954eedeac495271d0f',
  STETH: '0xae7ab96520de3a18e5e111b5eaab095312d7fe84',
  SHARE: '0x83f20f44975d03b1b09e64809b757c47f942beea',
  WETH: '0xc02aaa39b223fe8d0a0e5c4f27ead9083c756cc2',
  APE: '0xbc4ca0eda7647a8ab7c2061c2e118a18a936f13d',
}
/** The user has some. Together with others nobody answers for it. */
const unlisted = '0x1f9840a85d5af5bf1d1762f925bdaddc4201f984'
/** Has leave to spend 3 DAI. */
const bank = '0x87870bca3f3fd6335c3f4ce8392d69350b4fa4e2'
/** An exchange of the older kind, with leave to spend 3 WETH. */
const pairs = '0x7a250d5630b4cf539739df2c5dacb4c659f2488d'
/** Anybody can offer something there. It may take 5 DAI, and all NFTs of a collection. */
const shop = '0x38e5ac0aac0dc7ddc8f49fbb6dc3e65d84c4b7e1'
/** Of a collection that does not tell who has what of it. */
const item = { address: '0x76be3b62873462d2142405439777e971754e8e77', symbol: 'PARALLEL' }
/** The node says that it has no NFTs. */
const denied = { address: '0x57f1887a8bf19b14fc0df6fd9b4f6f9a5b72ea85', symbol: 'NAME' }
/** May spend 4 WETH, by a contract that hands out leave for others. One day this has ended. */
const [router, formerRouter] = ['0x66a9893cc07d91d95644aedd05d03f95e1dba8af', '0x3fc91a3afd70395cd496c647d5a6cc9d4b2b7fad']
/** Has loans and savings, and a token's name for what is saved. */
const savings = '0xc3d688b66703497daa19211eedff47f25384cdc3'
/** Carries out anybody's calls. */
const batcher = '0xca11bde05977b3631167028862be2a173976ca11'
/**
 * Leave through this contract takes two answers: the token's leave for it, which is unlimited for
 * WETH, and its own record for a third address, which says how much and until when. Both have to
 * hold before the router can take 4 WETH.
 */
const deputy = '0x000000000022d473030f116ddee9f6b43ac78ba3'
/**
 * Lays numbers out as a contract returns them, 32 bytes each. words(4n, 0n) is 0x and 128 digits,
 * of which the first 64 end in 4. toHex throws on a negative number or one that needs more room,
 * so 2n ** 256n - 1n is the largest that fits.
 */
const words = (...numbers: bigint[]) => `0x${numbers.map((each) => toHex(each, { size: 32 }).slice(2)).join('')}`
/**
 * The owner is the first argument and the spender the second. The other way round makes another
 * key in the map below, and so gets no answer.
 */
const leaveOf = 'allowance(address,address)'
/**
 * What contracts return, by the target's address followed directly by the whole calldata. A key
 * fits one exact question: the bank's leave for DAI is here, but a question about its leave for
 * WETH finds nothing. The keys are in lower case, as the lookup puts the question in lower case,
 * too.
 */
const answers: Record<string, string> = {
  [`${own.DAI}${call('balanceOf(address)', me)}`]: words(5n),
  [`${own.DAI}${call('balanceOf(address)', exchange)}`]: words(5n), // A shared account, too.
  [`${own.DAI}${call(leaveOf, me, bank)}`]: words(3n),
  [`${own.DAI}${call(leaveOf, me, shop)}`]: words(9n),
  [`${item.address}${call('isApprovedForAll(address,address)', me, shop)}`]: words(1n),
  [`${own.WETH}${call('balanceOf(address)', me)}`]: words(5n),
  [`${own.WETH}${call(leaveOf, me, pairs)}`]: words(3n),
  [`${own.WETH}${call(leaveOf, me, deputy)}`]: words(2n ** 256n - 1n),
  [`${deputy}${call('allowance(address,address,address)', me, own.WETH, router)}`]: words(4n, 2n ** 48n - 1n, 0n),
  [`${deputy}${call('allowance(address,address,address)', me, own.WETH, formerRouter)}`]: words(4n, 1_700_000_000n, 0n),
}

// The user has 5 of everything, the unlisted token included. The ??= leaves the balances written
// out above as they are. Several cases rest on this number: sending 5 DAI is a payment, while
// sending 6 is more than he has and expects "cannot tell".
for (const token of [unlisted, ...Object.values(own)]) answers[`${token}${call('balanceOf(address)', me)}`] ??= words(5n)

/**
 * Without decimals a unit is a whole token, so 5n in calldata reads as "5 DAI" in an expectation.
 * Coins still have 18 decimals, which is why some cases use 10n ** 18n for 1 ETH.
 */
const tokens = Object.entries(own).map(([symbol, address]) => ({ address, symbol, decimals: 0, exactBalance: '5' }))
/**
 * The cast lets an object with four members pass for a whole controller, so the compiler does not
 * complain when the tested code begins to use a fifth, which is then undefined. The tokens in its
 * state are keyed by their position, from 0 to 4, not by address.
 */
const controller = {
  chainId: 1,
  state: { tokens: Object.fromEntries(tokens.entries()), provider: { ticker: 'ETH' } },
  node: {
    // Of all addresses only two have no code.
    ask: async (_: string, address: string) => ([me, stranger].includes(address) ? '0x' : '0x60'),
    // All positions and NFTs are the user's, and of these two.
    read: async ({
      address,
      functionName,
      args,
    }: {
      address: string
      functionName: string
      /**
       * Only aggregate3 looks into the arguments here, and there the first one is the list of
       * calls, each with its target and calldata. The other functions are answered by name and
       * address alone.
       */
      args: [{ target: string; data: string }[], string[]]
    }) => {
      // DAI, the savings and the denied collection fall through to the throw at the end, as
      // contracts do that have no such function. Everything else belongs to the user, whatever the
      // number of the NFT. The address is put in lower case first, since it may come with a
      // checksum.
      if (functionName === 'ownerOf' && ![own.DAI, savings, denied.address].includes(address.toLowerCase())) return me
      // That the savings contract answers at all sets it apart, as this question is rejected for
      // other addresses. The answer is no, so nobody has leave there yet.
      if (functionName === 'hasPermission' && address === savings) return false
      // The same pair for every position: the third and fourth values are its two tokens, DAI and
      // WETH. A payout is complete only when both are fetched, which the cases made with payOut do
      // by unwrapping WETH and sweeping DAI.
      if (functionName === 'positions') return [0n, zeroAddress, own.DAI, own.WETH]
      if (functionName === 'aggregate3') {
        // Compared as they come, without a change of case, unlike the key of an answer below.
        const targets = args[0].map(({ target }) => target)
        // One greedy token fails the whole batch, not only its own call. Who asks for APE and DAI
        // together learns nothing about either, and must ask again in smaller groups to get the 5
        // of each.
        if (targets.includes(own.APE) && targets.includes(own.DAI)) throw new Error('Out of gas') // The stranger's token needs it all.
        // A question without an entry counts as done, but with empty data. That is neither a
        // failure nor a zero: nothing can be decoded from it, and the code under test has to cope
        // with that.
        return args[0].map(({ target, data }) => ({ isDone: true, data: answers[`${target}${data}`.toLowerCase()] ?? '0x' }))
      }
      // Any other function is rejected, as if the node could not be reached. Descriptions have to
      // come out even so, which means that a failed read must not escape from them.
      throw new Error('Away')
    },
  },
  // Gives neither a symbol nor decimals for a token that has to be looked up. This is why
  // expectations name such a token by its address, as in "3" followed by the stranger's.
  readToken: async () => ({}),
} as unknown as EvmController
/** The collections are not among the tokens that the back end names. */
const reading = () => ({
  budget: new Budget(),
  nfts: [item, denied, { address: own.APE, symbol: 'APE' }],
  listed: [...tokens.filter(({ symbol }) => symbol !== 'APE'), { address: savings, symbol: 'SAVED' }],
})
/** On one chain its own contracts can do more than others. */
const chainOf = (contract?: string) => ({ ...controller, chainId: contract === batch ? 1284 : 1 }) as EvmController

/**
 * Puts a warning in one phrase, or gives undefined when there is none, so that the caller can go
 * on to what is given. The order of the checks decides which phrase wins when several would fit.
 */
function verdictOf(unread?: Unread) {
  // Each piece brings its own comma and is joined with nothing between, so two of them read
  // "cannot tell, up to 5 DAI, up to 1 PARALLEL", and none leaves "cannot tell" as it is.
  const allowed = unread?.allowed?.map(({ amount, asset }) => `, up to ${amount} ${asset.symbol}`) ?? []
  // This holds both for no warning at all, which returns undefined, and for a warning that names
  // no assets. What a contract has leave for is printed only after "cannot tell"; with "pays
  // others" it is left out.
  if (!unread?.assets.length) return unread && (unread.isForOthers ? 'pays others' : `cannot tell${allowed.join('')}`)
  // Named assets come first of all: neither leave to spend nor isForOthers shows in this phrase.
  // The symbols are joined by a bare comma, as in "could take DAI,STETH", and their order counts.
  return `could take ${unread.isOfAll ? 'everything' : unread.assets.map(({ symbol }) => symbol).join()}`
}
/**
 * The least that comes back for an approval, as in " for 2 WETH", with the space in front so that
 * it can follow the amount directly. Without a price it is empty. A token without a symbol is
 * named by its address.
 */
const priceIn = ({ least }: Approval) => (least ? ` for ${least.amount} ${least.asset.symbol ?? least.asset.address}` : '')
/**
 * Lists what the user gives, his own part before the nested ones. A payment that has a receiver
 * and no tokenId adds nothing, which is why coins for a friend expect undefined. The case of NFT
 * number 0 holds only while tokenId is text, as "0" is truthy and a zero number is not.
 */
const given = ({ payment, approval, parts = [] }: Described): string[] => [
  ...(payment?.asset.tokenId ? [`gives ${payment.amount} of #${payment.asset.tokenId}`] : []),
  ...(payment && !payment.to ? [`takes ${payment.amount} ${payment.asset.symbol}`] : []),
  ...(approval
    ? [`${approval.amount} ${approval.asset.symbol}${approval.over ? `, ${approval.over}` : ''}${priceIn(approval)}`]
    : []),
  ...parts.flatMap(given),
]

/**
 * Has to stay a function declaration: the map of answers calls it further up, which works only
 * because declarations are hoisted. A const arrow here would throw while the module loads.
 */
function call(signature: string, ...args: unknown[]) {
  // The signature is put together at run time, so viem cannot infer types from it, and the casts
  // switch that off. A wrong count of arguments therefore shows only when the module runs, not
  // when it compiles.
  const abi = parseAbi([`function ${signature}`] as never)
  // With a single function in the ABI viem needs no function name. For the transfer below the
  // result is 4 bytes that select the function, then 32 for the receiver and 32 for the amount of
  // 5.
  return encodeFunctionData({ abi, args } as never)
}
/**
 * A swap of so many units of one token for the stranger's token, with 0 as the least that must
 * come back. Hence the signed form of a swap of 5 DAI expects a price of 0 of the stranger's
 * token.
 */
const swapOf = (token: string, units: bigint, to = me) => {
  const signature = 'exactInputSingle((address,address,uint24,address,uint256,uint256,uint256,uint160))'
  // The fields of the struct have no names in the signature, so their values go in as an array, in
  // exactly this order.
  return call(signature, [token, stranger, 500, to, 1n, units, 0n, 0n])
}
/**
 * The router passes this call on to the token, so the token's own code runs at that point. Between
 * a swap and the call that fetches its result this is harmless for DAI, but not for the stranger's
 * token, and there the cases expect "could take DAI,STETH".
 */
const selfPermit = (token: string) =>
  call('selfPermit(address,uint256,uint256,uint8,bytes32,bytes32)', token, 1n, 1n, 1, zeroHash, zeroHash)
/**
 * Two calls in one, a permit for DAI and a swap of 1 DAI. Only the receiver differs between the
 * cases: for the user it "takes 1 DAI", for the stranger it "could take DAI".
 */
const swapTo = (to: string) => call('multicall(bytes[])', [selfPermit(own.DAI), swapOf(own.DAI, 1n, to)])
/**
 * The address is padded to 40 digits. chainOf compares it with === to choose the other chain, and
 * as it consists of digits only, a checksum cannot change its letters and upset that.
 */
const batch = `0x${'808'.padStart(40, '0')}`
/**
 * Used for more than a payment: it also goes inside batches, forwarded requests and shared
 * accounts, and even to the user's own address, where the same bytes must not be read as a
 * transfer.
 */
const transfer = call('transfer(address,uint256)', stranger, 5n)
const purchase = call('purchase(uint256)', 0n)
/**
 * The shop has leave for 9 DAI, but the user has 5, so the lesser number counts. The bank shows
 * the other side, with leave for 3 of the same 5. The PARALLEL is there because the shop may move
 * that whole collection.
 */
const shopTakes = 'cannot tell, up to 5 DAI, up to 1 PARALLEL'
/**
 * The last argument is the letter. The receiver matters as much: the stranger has no code, so an
 * NFT with an empty letter is a plain gift, while the bank has code that is told of the arrival,
 * and expects "cannot tell" even when the letter is empty.
 */
const withLetter = 'safeTransferFrom(address,address,uint256,bytes)'
const nftClaim = 'claim(address,uint256,address,uint256,(bytes32[],uint256,uint256,address),bytes)'

/** The contract keeps what comes of the swap, for the calls after it. */
const inSteps = (token: string, ...next: string[]) =>
  call('multicall(bytes[])', [call(swapTwice, [`${own.DAI}0001f4${token.slice(2)}`, zeroAddress, 1n, 5n, 0n]), ...next])
/**
 * Sells 5 DAI for WETH by way of a third token. The contract pays by the difference in a balance,
 * so the token in the middle matters: by way of STETH the case "takes 5 DAI", by way of SHARE
 * nobody can tell.
 */
const countingSwap = (between: string) => {
  const signature = 'swapExactTokensForTokensSupportingFeeOnTransferTokens(uint256,uint256,address[],address,uint256)'
  return call(signature, 5n, 1n, [own.DAI, between, own.WETH], me, 5n)
}
/**
 * Turns the WETH that the contract holds into coins for the user. The 0 is the least that he must
 * get, not the amount, so it promises nothing.
 */
const unwrap = call('unwrapWETH9(uint256,address)', 0n, me)
/**
 * Fetches all that the contract holds of a token, again with 0 as the least. As the only promise
 * of a swap it reads "0 STETH" among the things brought.
 */
const sweep = (token: string) => call('sweepToken(address,uint256,address)', token, 0n, me)
/**
 * The path in the bytes runs from the token paid to the token received: 20 bytes of address, 3 of
 * fee, 20 of address, where 0001f4 is 500. One address more without a fee makes 63 bytes instead
 * of 43, which is no path, and so expects "cannot tell".
 */
const swapTwice = 'exactInput((bytes,address,uint256,uint256,uint256))'
/**
 * Here the path runs backwards, from the token received to the one paid, and the last two numbers
 * are what comes out and the most that goes in. With 5n and 3n and DAI at the end of the path the
 * user "takes 3 DAI".
 */
const swapBack = 'exactOutput((bytes,address,uint256,uint256,uint256))'
/**
 * Collects position 7 with the zero address as receiver, so the contract keeps both tokens until
 * later calls fetch them. What is missing or wrong among those calls is open to others, and the
 * case then expects "could take PARALLEL".
 */
const payOut = (...next: string[]) =>
  call('multicall(bytes[])', [call('collect((uint256,address,uint128,uint128))', [7n, zeroAddress, 5n, 5n]), ...next])
const deposit = 'addLiquidity(address,address,uint256,uint256,uint256,uint256,address,uint256)'

// A row without a verdict expects that there is nothing to warn of or to list. Amounts of several
// calls add up and are not cut to the balance: two swaps of 5 DAI expect 10. Coins that go along
// cover a swap of WETH only when they suffice: with 2 coins a swap of 2 WETH lists nothing, while
// one of 3 "takes 3 WETH".
test.each<[what: string, to: string, data: string, verdict?: string, value?: string]>([
  ['a swap with a permit', exchange, swapTo(me), 'takes 1 DAI'],
  ['a swap for coins', exchange, inSteps(own.WETH, unwrap), 'takes 5 DAI'],
  ['a swap whose token is fetched', exchange, inSteps(own.STETH, sweep(own.STETH)), 'takes 5 DAI'],
  [
    'a swap of which an unknown token fetches',
    exchange,
    inSteps(own.STETH, selfPermit(stranger), sweep(own.STETH)),
    'could take DAI,STETH',
  ],
  ['a swap in two parts', exchange, inSteps(own.WETH, inSteps(own.WETH), unwrap), 'takes 10 DAI'],
  [
    'a swap of which an imported token fetches',
    exchange,
    inSteps(own.STETH, selfPermit(own.APE), sweep(own.STETH)),
    'could take DAI,APE,STETH',
  ],
  ['coins for a transfer at a contract of any name', stranger, call('transfer(address,uint256)', me, 5n), 'cannot tell', '0x2'],
  ['a swap by what is there more in the end', exchange, countingSwap(own.STETH), 'takes 5 DAI'],
  ['a swap by what is there more in the end, by way of a lesser token', exchange, countingSwap(own.SHARE), 'cannot tell'],
  ['a swap for an unknown token', exchange, inSteps(stranger, sweep(stranger)), 'takes 5 DAI'],
  [
    'a swap whose coins an unknown token fetches, so that others are taken',
    pairs,
    call('multicall(bytes[])', [selfPermit(exchange), swapOf(own.WETH, 2n)]),
    'cannot tell, up to 3 WETH',
    '0x2',
  ],
  [
    'a swap to a token behind the one that it reaches',
    exchange,
    call(swapTwice, [`${own.DAI}0001f4${stranger.slice(2)}${own.WETH.slice(2)}`, me, 1n, 5n, 3n]),
    'cannot tell',
  ],
  [
    'a swap from a token behind the one that it takes',
    exchange,
    call(swapBack, [`${own.WETH}0001f4${own.DAI.slice(2)}${stranger.slice(2)}`, me, 1n, 5n, 3n]),
    'cannot tell',
  ],
  ['a swap with more than it needs', exchange, `${swapOf(own.DAI, 5n)}00`, 'cannot tell'],
  ['a swap of the same name at a shop', shop, swapOf(own.DAI, 1n), shopTakes],
  ['a purchase', shop, purchase, shopTakes],
  ['coins for a shop', shop, '0x', shopTakes, '0x2'],
  ['coins for a contract', item.address, '0x', 'cannot tell', '0x2'],
  ['coins for a friend', stranger, '0x', undefined, '0x2'],
  ['a new contract', '', '0x6080604052', 'cannot tell'],
  ['coins for no calls at all', exchange, call('multicall(bytes[])', []), 'cannot tell', '0x2'],
  ['no calls at all, by a contract that nobody knows', item.address, call('multicall(bytes[])', []), 'cannot tell'],
  [
    'coins for two swaps, of which the first can take all',
    exchange,
    call('multicall(bytes[])', [swapOf(own.WETH, 1n), swapOf(own.WETH, 1n)]),
    'cannot tell',
    '0x2',
  ],
  ['coins beside a swap that takes none', exchange, swapOf(own.DAI, 1n), 'cannot tell', '0x2'],
  ['a token for a contract', own.DAI, call('transfer(address,uint256)', item.address, 5n), 'cannot tell'],
  [
    'a swap that takes what another has brought',
    exchange,
    call('multicall(bytes[])', [swapOf(own.WETH, 2n), call(swapTwice, [`${stranger}0001f4${own.DAI.slice(2)}`, me, 1n, 5n, 0n])]),
    'cannot tell',
    '0x2',
  ],
  ['a swap for whoever comes first', exchange, inSteps(own.STETH), 'could take DAI'],
  ['a swap of which something else is fetched', exchange, inSteps(own.STETH, sweep(stranger), unwrap), 'could take DAI'],
  [
    'more for a position',
    exchange,
    call('increaseLiquidity((uint256,uint256,uint256,uint256,uint256,uint256))', [7n, 5n, 0n, 0n, 0n, 5n]),
    'cannot tell',
  ],
  ['a position paid out', item.address, payOut(unwrap, sweep(own.DAI)), 'cannot tell'],
  ['a position of which something else is fetched', item.address, payOut(unwrap, sweep(stranger)), 'could take PARALLEL'],
  ['a position that a token fetches', item.address, payOut(sweep(stranger), unwrap, sweep(own.DAI)), 'could take PARALLEL,DAI'],
  [
    'a position that a permit fetches',
    item.address,
    payOut(selfPermit(stranger), unwrap, sweep(own.DAI)),
    'could take PARALLEL,DAI',
  ],
  ['a swap for so much', exchange, call(swapBack, [`${stranger}0001f4${own.DAI.slice(2)}`, me, 1n, 5n, 3n]), 'takes 3 DAI'],
  ['a swap of coins', exchange, swapOf(own.WETH, 2n), undefined, '0x2'],
  [
    'a swap of coins for so much, which leaves the rest there',
    exchange,
    call(swapBack, [`${own.DAI}0001f4${own.WETH.slice(2)}`, me, 1n, 5n, 2n]),
    'cannot tell',
    '0x2',
  ],
  ['a swap of more than the coins that go with it', exchange, swapOf(own.WETH, 3n), 'takes 3 WETH', '0x2'],
  ['a pair of tokens', exchange, call(deposit, own.DAI, stranger, 5n, 1n, 0n, 0n, me, 5n), 'cannot tell'],
  ['a swap for somebody else', exchange, swapTo(stranger), 'could take DAI'],
  [
    'a swap by a router that the app cannot read',
    exchange,
    call('execute(bytes,bytes[],uint256)', '0x0b', ['0x11'], 5n),
    'cannot tell',
  ],
  ['any call of a contract with leave to spend', bank, call('exec(address,bytes)', stranger, '0x'), 'cannot tell, up to 3 DAI'],
  ['a swap by a contract with leave for a time', router, call('execute(bytes)', '0x0b'), 'cannot tell, up to 4 WETH'],
  ['a swap by a contract that had leave', formerRouter, call('execute(bytes)', '0x0b'), 'cannot tell'],
  ['a deposit at a bank', bank, call('supply(address,uint256,address,uint16)', own.DAI, 1n, me, 0), 'takes 1 DAI'],
  [
    "a deposit on a stranger's account",
    bank,
    call('supply(address,uint256,address,uint16)', own.DAI, 1n, stranger, 0),
    'could take DAI',
  ],
  [
    'a stake of something unlisted, for a stranger',
    exchange,
    call('mint(address,uint256,uint256,bytes)', stranger, BigInt(unlisted), 1n, '0x'),
    'could take ERC20',
  ],
  ['savings', bank, call('deposit(uint256,address)', 1n, me), 'cannot tell, up to 3 DAI'],
  ['savings for a stranger', bank, call('deposit(uint256,address)', 1n, stranger), 'could take DAI'],
  ['a stake of one of several tokens', bank, call('stake(address,uint256)', own.DAI, 1n), 'cannot tell, up to 3 DAI'],
  [
    'coins for the token of a stranger',
    bank,
    call('swapExactETHForTokens(uint256,address[],address,uint256)', 1n, [exchange, exchange], stranger, 5n),
    'pays others',
    '0x5',
  ],
  ['more savings', own.SHARE, call('supply(address,uint256)', own.DAI, 1n), 'cannot tell'],
  ['some savings back', own.SHARE, call('withdraw(address,uint256)', own.DAI, 1n), 'cannot tell'],
  ['some savings for a stranger', own.SHARE, call('withdraw(address,uint256)', stranger, 1n), 'could take SHARE'],
  ['savings paid out', bank, call('withdraw(address,uint256,address)', exchange, 1n, me)],
  ['savings paid out to a stranger', bank, call('withdraw(address,uint256,address)', exchange, 1n, stranger), 'pays others'],
  ['a bridge', exchange, call('depositETHTo(address,uint32,bytes)', me, 200_000, '0x'), 'cannot tell'],
  ['more of what is staked already', own.STETH, call('submit(address)', stranger)],
  ['a share paid out', own.SHARE, call('redeem(uint256,address,address)', 1n, me, me)],
  ['a share paid out to somebody else', own.SHARE, call('redeem(uint256,address,address)', 1n, stranger, me), 'could take SHARE'],
  [
    'one more NFT of a collection',
    own.APE,
    call(nftClaim, me, 1n, zeroAddress, 0n, [[], 0n, 0n, zeroAddress], '0x'),
    'cannot tell',
  ],
  [
    'several of one kind, for friends of the maker',
    own.APE,
    call('mint(address,uint256,uint256,bytes)', me, 1n, 2n, '0x'),
    'cannot tell',
  ],
  [
    'one more NFT, for a stranger',
    own.APE,
    call('mint(address,uint256,uint256,bytes)', stranger, 1n, 2n, '0x'),
    'could take APE',
  ],
  ['an airdrop', exchange, call('claim(uint256,address,uint256,bytes32[])', 1n, me, 5n, []), 'cannot tell'],
  ['less leave to spend', own.DAI, call('decreaseAllowance(address,uint256)', stranger, 1n)],
  ['no leave to spend any more', own.DAI, call('approve(address,uint256)', stranger, 0n), '0 DAI'],
  ['leave to spend half of all numbers', own.DAI, call('approve(address,uint256)', stranger, 2n ** 255n), 'unlimited DAI'],
  ['leave for what nobody names', unlisted, call('approve(address,uint256)', stranger, 5n), 'cannot tell'],
  ['leave for everybody', own.DAI, call('approve(address,uint256)', batcher, 5n), 'pays others'],
  [
    'leave for everybody, by an older contract',
    own.DAI,
    call('approve(address,uint256)', '0x5ba1e12693dc8f9c48aad8770482f4739beed696', 5n),
    'pays others',
  ],
  ['no leave for everybody any more', own.DAI, call('approve(address,uint256)', batcher, 0n), '0 DAI'],
  [
    'a token for an exchange, which keeps it for whoever comes first',
    own.DAI,
    call('transfer(address,uint256)', exchange, 5n),
    'pays others',
  ],
  ['coins for their own token', own.WETH, call('withdraw(uint256)', 5n), 'takes 5 WETH'],
  ['a voice', own.DAI, call('delegate(address)', stranger)],
  ['a token thrown away', own.DAI, call('burn(uint256)', 5n), 'takes 5 DAI'],
  ['a transfer under another name', own.DAI, call('push(address,uint256)', stranger, 1n), 'could take DAI'],
  ['an NFT from before there were rules', own.APE, call('transferPunk(address,uint256)', stranger, 1n), 'could take APE'],
  ['one of several alike', item.address, call('giveAway(address)', stranger), 'could take PARALLEL'],
  [
    'calls that the chain makes in his name',
    batch,
    call('batchAll(address[],uint256[],bytes[],uint64[])', [own.DAI], [], [transfer], []),
    'could take ETH,DAI',
  ],
  ['a call of oneself', me, call('execute(bytes32,bytes)', zeroHash, '0x'), 'could take everything'],
  ['a call of oneself that reads like a transfer', me, transfer, 'could take everything'],
  ['an NFT with a letter', own.APE, call(withLetter, me, bank, 7n, stranger), 'cannot tell, up to 3 DAI'],
  ['an NFT without one', own.APE, call(withLetter, me, stranger, 7n, '0x'), 'gives 1 of #7'],
  ['an NFT for a contract', own.APE, call(withLetter, me, bank, 7n, '0x'), 'cannot tell'],
  ['what is not his', own.DAI, call('transferFrom(address,address,uint256)', bank, stranger, 5n), 'cannot tell'],
  ['a debt, as if it were a present', own.DAI, call('transferFrom(address,address,uint256)', stranger, me, 5n), 'cannot tell'],
  ['more than he has, which is the number of an NFT', own.DAI, call('transfer(address,uint256)', stranger, 6n), 'cannot tell'],
  [
    'an NFT whose contract counts decimals',
    own.APE,
    call('transferFrom(address,address,uint256)', me, stranger, 2n),
    'gives 1 of #2',
  ],
  ['the first of an old collection', own.APE, call('transfer(address,uint256)', stranger, 0n), 'cannot tell'],
  ['leave for the first, or for none', own.APE, call('approve(address,uint256)', stranger, 0n), 'cannot tell'],
  [
    'an NFT that its node counts like a token',
    denied.address,
    call('transferFrom(address,address,uint256)', me, stranger, 8006n),
    'gives 1 of #8006',
  ],
  ['leave for one', own.APE, call('approve(address,uint256)', stranger, 2n), '1 APE'],
  [
    'many of a kind',
    own.DAI,
    call('safeTransferFrom(address,address,uint256,uint256,bytes)', me, stranger, 0n, 1000n, '0x'),
    'gives 1000 of #0',
  ],
  [
    'several with a letter',
    own.APE,
    call('safeBatchTransferFrom(address,address,uint256[],uint256[],bytes)', me, exchange, [7n], [1n], '0x05'),
    'cannot tell',
  ],
  ['a token with a letter', own.DAI, call('transferAndCall(address,uint256,bytes)', exchange, 7n, '0x05'), 'cannot tell'],
  ['leave to spend with a letter', own.DAI, call('approveAndCall(address,uint256,bytes)', exchange, 7n, '0x05'), 'cannot tell'],
  ['leave to move a loan', exchange, call('allow(address,bool)', stranger, true), 'all ERC20, savings'],
  ['no leave to move a loan any more', exchange, call('allow(address,bool)', stranger, false), 'none ERC20'],
  ['leave to borrow', own.DAI, call('approveDelegation(address,uint256)', stranger, 5n), '5 DAI, debts'],
  ['leave to move savings', exchange, call('hope(address)', stranger), 'all ERC20, savings'],
  ['all leave at savings', savings, call('approve(address,uint256)', stranger, 2n ** 256n - 1n), 'unlimited ERC20, savings'],
])('%s', async (_, to, data, verdict, value = '0x0') => {
  // Only the transaction is filled in, and the cast hides what else the type asks for. The value
  // is hex text, as wallets get it, and is 0x0 unless the row gives another.
  const meta = { transaction: { from: me, to, data, value } } as unknown as TransactionMeta
  // The receiver also chooses the chain, so the one row that calls the batch contract runs on the
  // chain where that contract is special.
  const described = await evmFamily.describeRequest(chainOf(to), meta, reading())
  // A warning hides everything that is given, and of what is given only the first entry is
  // compared. A row therefore does not prove that there is nothing more behind it.
  expect(verdictOf(described.unread) ?? given(described)[0]).toBe(verdict)
})

/**
 * Pays with coins and demands at least 3 of the last token in the path, which becomes "3 DAI" in
 * the expectation. Tokens in between are optional, and one that is unknown spoils the promise.
 */
const buy = (token: string, to = me, ...between: string[]) =>
  call('swapExactETHForTokens(uint256,address[],address,uint256)', 3n, [own.WETH, ...between, token], to, 5n)
/**
 * Asks for an exact amount to come out, where swapOf fixes what goes in.
 */
const upTo = 'exactOutputSingle((address,address,uint24,address,uint256,uint256,uint256,uint160))'
/**
 * Wants 3 DAI for at most 5 WETH. With a limit of 0 the 3 are certain; with a price limit the swap
 * may stop early and bring less, so that row expects no promise at all.
 */
const swapUpTo = (limit: bigint) => call(upTo, [own.WETH, own.DAI, 500, me, 1n, 3n, 5n, limit])
// All that follows the data is the list of things promised, in order. A row that ends after its
// data expects an empty list.
test.each<[what: string, data: string, ...brought: string[]]>([
  ['a token', buy(own.DAI), '3 DAI'],
  ['a token of any name, that nobody has listed', buy(stranger), `3 ${stranger}`],
  ['something for somebody else', buy(own.DAI, stranger)],
  ['coins', inSteps(own.WETH, call('unwrapWETH9(uint256,address)', 10n ** 18n, me)), '1 ETH'],
  ['whatever is left of a token', inSteps(own.STETH, sweep(own.STETH)), '0 STETH'],
  ['twice the same', call('multicall(bytes[])', [buy(own.DAI), buy(own.DAI)]), '6 DAI'],
  ['a token that calls itself like another, and was imported', buy(own.APE), `3 ${own.APE}`],
  ['so much', swapUpTo(0n), '3 DAI'],
  ['a token by way of an unknown one, which could send for what is his already', buy(own.DAI, me, stranger)],
  ['as much as there is for a price', swapUpTo(5n)],
  [
    'one thing, and nothing of another',
    call('multicall(bytes[])', [buy(own.STETH), swapOf(own.DAI, 5n)]),
    '3 STETH',
    `0 ${stranger}`,
  ],
  ['savings', call('withdraw(address,uint256,address)', own.DAI, 3n, me), '3 DAI'],
  ['all savings', call('withdraw(address,uint256,address)', own.DAI, 2n ** 256n - 1n, me), 'all DAI'],
])('a swap brings at least so much of %s', async (_, data, ...brought) => {
  // The first 10 characters are 0x and the 8 digits that select the function. A batch of two such
  // purchases begins with the digits of multicall instead, so it goes without coins.
  const takesCoins = data.startsWith(buy(own.DAI).slice(0, 10))
  const transaction = { from: me, to: exchange, data, value: takesCoins ? '0x5' : '0x0' }
  const meta = { transaction } as unknown as TransactionMeta
  // The default makes a description without promises equal to an empty list, which is what the
  // rows without a third value compare with.
  const { returned = [] } = await evmFamily.describeRequest(controller, meta, reading())
  expect(returned.map(({ amount, asset }) => `${amount} ${asset.symbol ?? asset.address}`)).toEqual(brought)
  // The same call to an address without code brings nothing, however well it reads. So the promise
  // has to depend on who is called, not on the calldata alone.
  const atStranger = { transaction: { ...meta.transaction, to: stranger } } as unknown as TransactionMeta
  // The key itself has to be missing here; an empty list would fail.
  expect(await evmFamily.describeRequest(controller, atStranger, reading())).not.toHaveProperty('returned')
})

// The list and the controller disagree about decimals here, and the smaller result has to win, so
// that neither source can make a promise look bigger than it is.
test('what somebody gets is counted by the list or by the node, whoever makes less of it', async () => {
  const meta = { transaction: { from: me, to: exchange, data: buy(own.DAI), value: '0x5' } } as unknown as TransactionMeta
  const { listed, ...rest } = reading()
  // The controller still counts DAI with 0 decimals, while the list now says 2.
  const counted = listed.map((token) => ({ ...token, decimals: 2 }))
  const { returned } = await evmFamily.describeRequest(controller, meta, { ...rest, listed: counted })
  // 3 units are 3 DAI with 0 decimals and 0.03 with 2, and the lesser one is shown.
  expect(returned).toMatchObject([{ amount: '0.03', asset: { symbol: 'DAI' } }])
})

/**
 * Fields of the nested TokenPermissions type, which permit and gift use.
 */
const part = [
  { type: 'address', name: 'token' },
  { type: 'uint256', name: 'amount' },
]
/**
 * Fields of an output, which the Item type in signed extends with an itemType.
 */
const outputs = [
  { type: 'address', name: 'recipient' },
  { type: 'address', name: 'token' },
  { type: 'uint256', name: 'startAmount' },
  { type: 'uint256', name: 'endAmount' },
]
/**
 * The four numbers share one type, so they are made from their names. The address is added right
 * after, before any message is built from the list.
 */
const offered = ['itemType', 'identifierOrCriteria', 'startAmount', 'endAmount'].map((name) => ({ type: 'uint256', name }))
offered.push({ type: 'address', name: 'token' })
/**
 * One APE entry on offer, with no price. The amount runs from 0 to endAmount, and the greater end
 * counts, since that much may go: sale(3, 7, 5) expects "5 APE for 0 ETH". Rows that want a price
 * add a consideration beside it.
 */
const sale = (itemType: number, identifierOrCriteria: number, endAmount: number) => ({
  'Offered[] offer': [{ itemType, identifierOrCriteria, startAmount: 0, endAmount, token: own.APE }],
})
/**
 * Leave for the stranger to take 5 DAI. Each key is a type and a name with a space between, the
 * form that signed takes apart.
 */
const permit = { 'TokenPermissions permitted': { token: own.DAI, amount: 5 }, 'address spender': stranger, 'uint256 deadline': 5 }
/** As many exchanges sign their orders, each with a fee for somebody. */
const paid = (payee: string, amount = 0, fee = 0) => ({
  'uint256 nonce': 1,
  'Output[] outputs': [
    { recipient: payee, token: own.WETH, startAmount: amount + 1, endAmount: amount },
    { recipient: stranger, token: own.WETH, startAmount: fee, endAmount: fee },
  ],
})
/**
 * An NFT for a price that falls from one more than the amount down to the amount, plus a fee for
 * the stranger. With 99 and 1 the user's share starts at 100 and ends at 99, and the expectation
 * is the lesser, "1 APE for 99 WETH".
 */
const listing = (amount: number, fee: number) => {
  // Takes the outputs of an order that pays the user and files them under another field name, so
  // both kinds of order share their numbers.
  const { 'Output[] outputs': consideration } = paid(me, amount, fee)
  return { ...sale(2, 7, 1), 'Output[] consideration': consideration }
}
/**
 * A second record of the same type as the one in permit, but for nothing of another token. Added
 * to a real permit it must not hide that one, so the row still expects "5 DAI".
 */
const gift = { 'TokenPermissions details': { token: own.APE, amount: 0 } }
/**
 * Which side the user gives depends on whether he is the maker or the taker. As the taker he gives
 * 5 DAI for 1 APE; as the maker it is the APE that goes.
 */
const order = { 'address makerToken': own.APE, 'uint128 makerAmount': 1, 'address takerToken': own.DAI, 'uint128 takerAmount': 5 }

/**
 * The fee comes on top of the amount sold, so 1 and 4 make the 5 DAI that the rows expect. With a
 * fee of 5 it is 6, more than he has, and the row then expects no price.
 */
const sold = { 'address sellToken': own.DAI, 'uint256 sellAmount': 1, 'uint256 feeAmount': 4 }

/**
 * The same 2 units read differently by token: "2 WETH" without decimals, but 0.000000000000000002
 * ETH with the 18 of coins.
 */
const bought = (token: string) => ({ 'address buyToken': token, 'uint256 buyAmount': 2 })
/**
 * Places whose orders have a price that can be believed; the same order at the stranger's address
 * expects "could take DAI,WETH". They are not alike: an order for coins has a price at the first
 * and none at the second.
 */
const [market, otherMarket] = ['0x9008d19f58aabd9ed0d60971565aa8510560ab41', '0x111111125421ca6dc452d289314280a0f8842a65']
/**
 * Orders with several items are placed here. The rows that sell an NFT through the same fields
 * depend on this address as their domain.
 */
const gallery = '0x0000000000000068f116a894984e2db1123eb395'
const withPrice = (makerTraits: bigint) => ({
  'address maker': me,
  'address makerAsset': own.DAI,
  'address takerAsset': own.WETH,
  'uint256 makingAmount': 5,
  'uint256 takingAmount': 2,
  'uint256 makerTraits': makerTraits,
})

/** The fields of a record, each "type name", with their values. */
type Fields = Record<string, unknown>
/**
 * Builds typed data from one flat record, so that a row states type, name and value in one place.
 * Types come from the keys and values from the entries, which keeps the two in step.
 */
function signed(kind: string, fields: Fields, domain: object) {
  // "Output[] outputs" becomes the pair "Output[]" and "outputs". There must be exactly one space,
  // as anything behind a second would be dropped.
  const declared = Object.keys(fields).map((field) => field.split(' ') as [string, string])
  // Only the name is left as a key here. Two fields of the same name but different types would
  // both be declared, yet share the later value.
  const message = Object.fromEntries(Object.entries(fields).map(([field, value]) => [field.split(' ')[1], value]))
  // The nested types are declared for every message, used or not, so a row can refer to them
  // without more ado. A kind with one of their names would be overwritten by them.
  const types = {
    [kind]: declared.map(([type, name]) => ({ type, name })),
    TokenPermissions: part,
    Offered: offered,
    Output: outputs,
    Item: [...outputs, { type: 'uint8', name: 'itemType' }],
  }
  // Reading the message has a budget of its own, apart from the one that describeMessage gets
  // later.
  return readTyped({ domain, types, primaryType: kind, message }, new Budget())
}
/**
 * A domain that names a contract. The contract matters to the verdict: the same order fields
 * expect a price at a market and a warning elsewhere.
 */
const at = (verifyingContract: string) => ({ name: 'Kite', chainId: 1, verifyingContract })
/**
 * A domain without a contract or a chain, as for log-ins. It is no proof of harmlessness: several
 * rows with it expect "cannot tell", because the fields could be an order or a payment.
 */
const nowhere = { name: 'Kite', version: '1' }
/** Each of these has data, the call that somebody else sends. */
const forwarded = (data: string, more: Fields = {}) => ({
  'address from': me,
  'address to': own.DAI,
  'uint256 value': 0,
  'uint256 gas': 5,
  'uint256 nonce': 0,
  'bytes data': data,
  ...more,
})
/**
 * What a shared account is to do. The account is the contract in the domain, not the signer, which
 * is why the answers give the exchange 5 DAI, just what the transfer moves. The extra fields come
 * last and replace defaults, such as an operation of 1 that expects "cannot tell".
 */
const shared = (data: string, more: Fields = {}) => ({
  'address to': own.DAI,
  'uint256 value': 0,
  'bytes data': data,
  'uint8 operation': 0,
  'uint256 gasPrice': 0,
  ...more,
})
/**
 * 5 pieces of number 7. The row expects "5 APE", so the count must not be mixed up with the number
 * of the NFT.
 */
const nftTransfer = call('safeTransferFrom(address,address,uint256,uint256,bytes)', me, stranger, 7n, 5n, '0x')
/**
 * New members hidden in a text field. An address inside JSON has to be noticed though no field is
 * declared as one.
 */
const members = JSON.stringify({ authorizedUsers: [stranger], threshold: 1 })
/** As JSON may write it. */
const numbered = (json: string) => json.replace(/\w/g, (letter) => `\\u${letter.charCodeAt(0).toString(16).padStart(4, '0')}`)
/**
 * 32 bytes that look random, unlike zeroHash. The field's name decides: as a nonce they belong to
 * a harmless log-in, but as a connectionId or in a list of roots they may stand for something
 * unseen, and expect "cannot tell".
 */
const hash = `0x${'c5'.repeat(32)}`
const solana = 'D8GEuTCfFfwKrRiyKHJ4M7pNTgzWyvwLdFhPMjBDV7fV'
/**
 * The contract is a plain word here and not an address, so code that reads the domain must not
 * take for granted that it can be decoded.
 */
const cosmos = { name: 'Kite', verifyingContract: 'cosmos' }

// Rows without a verdict are signatures that must not frighten anybody, such as log-ins, votes and
// a voice. Close neighbours differ in one detail on purpose, for example the same permit with its
// price paid to the user or to the stranger, so a change of one rule should show in a few rows.
test.each<[what: string, kind: string, fields: Fields, domain: object, verdict?: string]>([
  ['a log-in', 'Login', { 'string contents': 'Hello', 'address wallet': me }, nowhere],
  ['a log-in with much that is random', 'Login', { 'bytes32 nonce': hash, 'uint256 id': 2n ** 127n }, nowhere],
  ['many things by one hash', 'Root', { 'bytes32 root': zeroHash, 'uint256 time': 1 }, nowhere, 'cannot tell'],
  ['many things by one hash of a list', 'Root', { 'bytes32[] roots': [hash], 'uint256 time': 1 }, nowhere, 'cannot tell'],
  ['many things by a number', 'Root', { 'uint256 root': BigInt(hash), 'uint256 time': 1 }, nowhere, 'cannot tell'],
  ['a key for somebody else', 'Login', { 'string session': `${'kQ3+'.repeat(10)}aB0=` }, nowhere, 'cannot tell'],
  ['an order by its hash', 'Agent', { 'string source': 'a', 'bytes32 connectionId': hash }, nowhere, 'cannot tell'],
  ['a log-in by names of the own address', 'Login', { 'string did': `did:pkh:eip155:1:${me}`, 'bytes32 user': pad(me) }, nowhere],
  ['a profile', 'Profile', { 'address from': me, 'string avatar': `ipfs://${'bafkrei5'.repeat(7)}` }, nowhere],
  ['a log-in of an address in a text', 'Login', { 'string contents': `Hello\n${me}` }, at(zeroAddress)],
  ['an order in one text', 'Message', { 'string msg': 'symbol=KITE&side=BUY' }, nowhere, 'cannot tell'],
  ['an order in a plain text', 'Message', { 'string message': 'symbol=KITE&quantity=5' }, nowhere, 'cannot tell'],
  ['an order in fields', 'Order', { 'uint32 market': 1, 'bool isBuy': true, 'uint64 size': 5 }, nowhere, 'cannot tell'],
  ['the end of a group', 'DeleteSpace', { 'address from': me, 'string space': 'kite.eth' }, nowhere, 'cannot tell'],
  ['a vote', 'Vote', { 'address from': me, 'string space': 'kite.eth', 'bytes32 proposal': zeroHash }, nowhere],
  ['a voice', 'Delegation', { 'address delegatee': stranger, 'uint256 nonce': 0, 'uint256 expiry': 5 }, at(own.DAI)],
  ['a payment by an exchange', 'Withdraw', { 'string destination': stranger, 'string amount': '5' }, nowhere, 'cannot tell'],
  ['a payment to a chain of another kind', 'Withdraw', { 'string to': solana }, nowhere, 'cannot tell'],
  ['a payment to a chain with names', 'Withdraw', { 'string to': `kite1${'q'.repeat(38)}` }, nowhere, 'cannot tell'],
  ['a payment to a number', 'Transaction', { 'uint256 to': BigInt(stranger) }, nowhere, 'cannot tell'],
  ['a payment to whoever is registered', 'Withdraw', { 'string coins': '{"amount":"5"}' }, nowhere, 'cannot tell'],
  ['an account with new members', 'Convert', { 'string signers': members }, nowhere, 'cannot tell'],
  [
    'an account with new members by the numbers of their letters',
    'Convert',
    { 'string signers': numbered(members) },
    nowhere,
    'cannot tell',
  ],
  ['an account on a chain of another kind', 'Tx', { 'string msgs': '[]' }, cosmos, 'cannot tell'],
  ['an exchange for others to use', 'ApproveAgent', { 'address agentAddress': stranger }, at(zeroAddress), 'cannot tell'],
  ['a permit', 'Permit', { 'address spender': stranger, 'uint256 value': 5, 'uint256 deadline': 5 }, at(own.DAI), '5 DAI'],
  ['a permit with a field of the thief', 'PermitWitnessTransferFrom', { ...permit, ...gift }, at(deputy), '5 DAI'],
  [
    'a permit for calls',
    'Permit',
    { 'address signer': me, 'uint256 value': 0, 'bytes data': `0x12345678${own.SHARE.slice(2).padStart(64, '0')}` },
    at(exchange),
    'could take SHARE',
  ],
  [
    'a permit for many of a kind',
    'Permit',
    { 'address operator': stranger, 'uint256 tokenId': 0, 'uint256 value': 5000 },
    at(own.DAI),
    '5000 DAI',
  ],
  ['a permit for what nobody names', 'Permit', { 'address spender': stranger, 'uint256 value': 5 }, at(unlisted), 'cannot tell'],
  ['a permit for nothing', 'Permit', { 'address spender': stranger, 'uint256 value': 0 }, at(own.DAI), '0 DAI'],
  [
    'an order for nothing, and more',
    'Order',
    { 'address sellToken': own.DAI, 'uint256 sellAmount': 0, 'bytes hooks': '0x12' },
    at(exchange),
    'could take DAI',
  ],
  [
    'a transfer that calls itself a permit of nothing',
    'PermitLogin',
    forwarded(transfer, { 'address spender': me }),
    at(exchange),
    'cannot tell',
  ],
  ['several of one kind of NFT', 'ForwardRequest', forwarded(nftTransfer, { 'address to': own.APE }), at(exchange), '5 APE'],
  ['the first NFT of all', 'OrderComponents', sale(2, 0, 1), at(gallery), '1 APE for 0 ETH'],
  ['NFTs up to a number, as if they were an amount', 'OrderComponents', sale(1, 0, 3), at(gallery), 'cannot tell'],
  [
    'a part of an NFT, which is another one',
    'OrderComponents',
    { ...sale(1, 0, 3), 'Output[] consideration': [{ recipient: me, token: zeroAddress, startAmount: 5, endAmount: 5 }] },
    at(gallery),
    'cannot tell',
  ],
  ['several of one kind on sale', 'OrderComponents', sale(3, 7, 5), at(gallery), '5 APE for 0 ETH'],
  [
    'an order that somebody else has made',
    'OtcOrder',
    { ...order, 'address taker': me },
    at(otherMarket),
    `5 DAI for 1 ${own.APE}`,
  ],
  [
    'an order for whoever signs it',
    'OtcOrder',
    { ...order, 'address maker': stranger, 'address taker': zeroAddress },
    at(otherMarket),
    `5 DAI for 1 ${own.APE}`,
  ],
  ['an order whose price somebody else gets', 'Order', { ...sold, 'address receiver': stranger }, at(exchange), 'pays others'],
  [
    'a permit whose price somebody else gets',
    'PermitWitnessTransferFrom',
    { ...permit, ...paid(stranger) },
    at(deputy),
    'pays others',
  ],
  ['a permit for an order', 'PermitWitnessTransferFrom', { ...permit, ...paid(me) }, at(deputy), '5 DAI'],
  ['a permit with a fee', 'PermitWitnessTransferFrom', { ...permit, ...paid(me, 99, 1) }, at(deputy), '5 DAI'],
  [
    'a permit whose price is nearly all a fee',
    'PermitWitnessTransferFrom',
    { ...permit, ...paid(me, 1, 99) },
    at(deputy),
    'pays others',
  ],
  ['an NFT on sale', 'OrderComponents', listing(99, 1), at(gallery), '1 APE for 99 WETH'],
  [
    'an NFT on sale for what he offers himself',
    'OrderComponents',
    {
      'Offered[] offer': [
        ...sale(2, 7, 1)['Offered[] offer'],
        { itemType: 1, identifierOrCriteria: 0, startAmount: 3, endAmount: 3, token: own.WETH },
      ],
      'Output[] consideration': paid(me, 3)['Output[] outputs'].slice(0, 1),
    },
    at(gallery),
    'cannot tell',
  ],
  [
    'an NFT on sale for a token that is taken for another NFT',
    'OrderComponents',
    {
      ...sale(2, 7, 1),
      'Item[] consideration': [{ recipient: me, token: own.WETH, startAmount: 5, endAmount: 5, itemType: 3 }],
    },
    at(gallery),
    'cannot tell',
  ],
  ['an NFT on sale for nothing', 'OrderComponents', sale(2, 7, 1), at(gallery), '1 APE for 0 ETH'],
  ['NFTs on sale at several prices', 'BulkOrder', listing(99, 1), at(gallery), 'cannot tell'],
  ['leave for everybody', 'Permit', { 'address spender': batcher, 'uint256 value': 5 }, at(own.DAI), 'pays others'],
  ['an order at a market', 'Order', { ...sold, ...bought(own.WETH) }, at(market), '5 DAI for 2 WETH'],
  [
    'an order for coins',
    'Order',
    { ...sold, ...bought(`0x${'Ee'.repeat(20)}`) },
    at(market),
    '5 DAI for 0.000000000000000002 ETH',
  ],
  ['an order for coins where nobody pays any', 'Order', { ...sold, ...bought(`0x${'Ee'.repeat(20)}`) }, at(otherMarket), '5 DAI'],
  [
    'a token sent to an exchange',
    'TransferWithAuthorization',
    { 'address from': me, 'address to': exchange, 'uint256 value': 5 },
    at(own.DAI),
    'pays others',
  ],
  ['an order for what calls itself money', 'Order', { ...sold, ...bought(own.APE) }, at(market), `5 DAI for 2 ${own.APE}`],
  [
    'an order for more than he has, of which a part can be taken',
    'Order',
    { ...sold, 'uint256 feeAmount': 5, ...bought(own.WETH) },
    at(market),
    '6 DAI',
  ],
  ['an order at a place that nobody knows', 'Order', { ...sold, ...bought(own.WETH) }, at(stranger), 'could take DAI,WETH'],
  ['an order with a price', 'Order', withPrice(0n), at(otherMarket), '5 DAI for 2 WETH'],
  ['an order with a price that code sets', 'Order', withPrice(1n << 249n), at(otherMarket), '5 DAI'],
  ['an order with a fee', 'Order', { ...sold, 'address receiver': zeroAddress }, at(market), '5 DAI'],
  ['a purchase that others send', 'ForwardRequest', forwarded(purchase, { 'address to': shop }), at(exchange), shopTakes],
  [
    'a payment that others send for a fee',
    'ForwardRequest',
    forwarded(transfer, { 'address feeToken': own.WETH, 'uint256 fee': 900 }),
    at(exchange),
    'cannot tell',
  ],
  ['a claim that others send', 'ForwardRequest', forwarded(call('claim()')), at(exchange), 'cannot tell'],
  ['his own order', 'OtcOrder', { ...order, 'address maker': me, 'address taker': zeroAddress }, at(otherMarket), 'all APE'],
  [
    'a swap that others send',
    'MetaTransaction',
    { 'bytes functionSignature': swapOf(own.DAI, 5n) },
    at(exchange),
    `5 DAI for 0 ${stranger}`,
  ],
  ['all of a collection', 'PermitForAll', { 'address operator': stranger, 'bool approved': true }, at(own.APE), 'unlimited APE'],
  ['a loan', 'Authorization', { 'address manager': stranger, 'bool isAllowed': true }, at(own.SHARE), 'unlimited SHARE, savings'],
  ['an unknown order', 'Maker', { 'address collection': own.APE, 'uint256 price': 5 }, at(exchange), 'could take APE'],
  ['many orders at once', 'Root', { 'bytes32 root': zeroHash }, at(exchange), 'cannot tell'],
  ['what a shared account pays', 'SafeTx', shared(transfer), at(exchange), '5 DAI'],
  ['coins that a shared account pays', 'SafeTx', shared('0x', { 'uint256 value': 10n ** 18n }), at(exchange), '1 ETH'],
  ['what a shared account does', 'SafeTx', shared('0x12345678'), at(exchange), 'cannot tell'],
  ['coins of any chain that a shared account pays', 'SafeTx', shared('0x'), { verifyingContract: exchange }, 'cannot tell'],
  ['code that a shared account runs', 'SafeTx', shared(transfer, { 'uint8 operation': 1 }), at(exchange), 'cannot tell'],
  ['a price that a shared account pays', 'SafeTx', shared(transfer, { 'uint256 gasPrice': 5 }), at(exchange), 'cannot tell'],
  ["what a friend's account does", 'PackedUserOperation', { 'address sender': stranger }, at(exchange), 'cannot tell'],
  ['what his own address does', 'PackedUserOperation', { 'address sender': me }, at(exchange), 'could take everything'],
  ['others who may use his own address', 'Delegation', { 'address delegator': me }, at(exchange), 'could take everything'],
  ['a hash that his own address vouches for', 'Message', { 'bytes32 hash': zeroHash }, at(me), 'could take everything'],
  [
    'a hash, by the account that stands in the salt',
    'Message',
    { 'bytes32 hash': zeroHash },
    { ...at(exchange), salt: `0x${me.slice(2).padStart(64, '0')}` },
    'could take everything',
  ],
  ['what his own address tells others', 'Sign', { 'address verifyingContract': me }, at(exchange), 'could take everything'],
  ['the code at his own address', 'Execute', { 'address to': me }, at(me), 'could take everything'],
  [
    'a call that the chain makes in his name',
    'CallPermit',
    { 'address to': stranger, 'uint256 value': 5 },
    at(batch),
    'could take ETH',
  ],
  [
    'coins that have a contract',
    'TokenTransferOrder',
    { 'address spender': stranger },
    at(`0x${'1010'.padStart(40, '0')}`),
    'cannot tell',
  ],
])('the signature for %s', async (_, kind, fields, domain, verdict) => {
  const message = signed(kind, fields, domain)
  // The chain is chosen by the contract in the message as it was read, not by the row. The address
  // of the user goes along, since verdicts such as "could take everything" depend on finding him
  // in the fields or the domain.
  const { approvals, unread } = await evmFamily.describeMessage(chainOf(message.domain.verifyingContract), message, me, reading())
  // Approvals are wrapped as parts so that given can print them as it does for transactions. As
  // there, a warning comes first, and only the first approval is compared.
  expect(verdictOf(unread) ?? given({ parts: approvals.map((approval) => ({ approval })) } as Described)[0]).toBe(verdict)
})

// Such a token moves an NFT along with each whole unit, so even a fraction can cost a whole one,
// and the count goes up to the next.
test('of a token whose whole units are NFTs, too, what is given is counted up', async () => {
  // Replaces the whole node for this test, so whatever is asked gets this code, and there is no
  // read to fall back on.
  const node = { ask: async () => '0x60636352211e14' }
  const count = (units: bigint) => countGiven({ ...controller, node } as never, { address: own.SHARE, decimals: 2 }, units)
  // With 2 decimals a whole is 100 units: 1 and 100 both count as 100, 101 starts the next and
  // counts as 200, and 0 stays 0 and is not rounded up to a whole.
  expect(await Promise.all([0n, 1n, 100n, 101n].map(count))).toEqual([0n, 100n, 100n, 200n])
})
