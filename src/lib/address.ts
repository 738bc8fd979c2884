/** "0x1234...cdef": the first `head` characters after "0x", and the last `tail`. */
export const renderShortAddress = (address: string, head = 4, tail = 4) =>
  address && `${address.slice(0, head + 2)}...${address.slice(-tail)}`

/** Shortens an address. Any other text, such as the name of an address, stays whole. */
export const nameOrShortAddress = (text: string) => (/^\w{30,}$/.test(text) ? renderShortAddress(text) : text)

/** Compares addresses or chain ids, which come in upper or lower case, as text or as number. Two missing values are not equal. */
export const toLowerCaseEquals = (one?: string | number, other?: string | number) =>
  Boolean(one || other) && String(one).toLowerCase() === String(other).toLowerCase()

/** Finds the item with this address, such as a token or a contact. */
export const findByAddress = <Item extends { address?: string }>(items: Item[], address?: string) =>
  items.find((item) => toLowerCaseEquals(item.address, address))

/** EVM addresses in lower case, since the back end treats another spelling as another address. All others stay as they are. */
export const normalizeAddress = (address: string) => (/^0x[0-9a-f]{40}$/i.test(address) ? address.toLowerCase() : address)

/**
 * Whether this is the zero address, for which nobody has a key. Chains write it with or without "0x", or in Base58 as 32 ones.
 */
export const isZeroAddress = (address: string) => /^(0x)?0+$|^1{32}$/.test(address)

/** Lets a long address break in the middle, so that no single letter is left alone on the second line. */
export const breakInMiddle = (address: string) => {
  const middle = Math.ceil(address.length / 2)
  return `${address.slice(0, middle)}\u200B${address.slice(middle)}`
}
