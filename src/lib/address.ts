/** "0x1234...cdef": the first `head` characters after "0x", and the last `tail`. */
export const renderShortAddress = (address: string, head = 4, tail = 4) =>
  address && `${address.slice(0, head + 2)}...${address.slice(-tail)}`

/** For fields that hold an address, or the name that it is known by: names stay whole. */
export const nameOrShortAddress = (text: string) => (/^\w{30,}$/.test(text) ? renderShortAddress(text) : text)

/** Addresses and chain ids come in either letter case, as text or as number. Two missing values are not equal. */
export const toLowerCaseEquals = (one?: string | number, other?: string | number) =>
  Boolean(one || other) && String(one).toLowerCase() === String(other).toLowerCase()

/** What stands at an address, among tokens, contacts or whatever else has one. */
export const atAddress = <Item extends { address?: string }>(items: Item[], address?: string) =>
  items.find((item) => toLowerCaseEquals(item.address, address))

/** Hexadecimal addresses are the same in capitals and in small letters, for people. The back end takes them for two. */
export const oneSpelling = (address: string) => (/^0x[0-9a-f]{40}$/i.test(address) ? address.toLowerCase() : address)

/** All its digits are zero, in whatever way the chain writes them: nobody has a key for that. */
export const isZeroAddress = (address: string) => /^(0x)?0+$|^1{32}$/.test(address)

/** To be shown alone: what is too long for one line breaks in its middle, and leaves no letter alone on the second. */
export const inHalves = (address: string) => {
  const middle = Math.ceil(address.length / 2)
  return `${address.slice(0, middle)}\u200B${address.slice(middle)}`
}
