import { showUnseen, withoutPiles } from './foreign'

/** JSON may write any character by its number; and JSON within a text of JSON the backslash before that number, too. */
const NUMBERED = /(?<!\\)(?:\\(?:\\|u005c)*u[\da-f]{4})+/gi
const writtenPlainly = (numbered: string) => {
  const codes = numbered.match(/[\da-f]{4}(?=\\|$)/gi)!.map((code) => Number.parseInt(code, 16))
  return JSON.stringify(String.fromCharCode(...codes)).slice(1, -1) // A quotation mark still ends no text.
}
function withoutNumbers(text: string): string {
  const plain = text.replace(NUMBERED, writtenPlainly)
  return plain === text ? text : withoutNumbers(plain)
}

/** Before the first letter of a line so many set it in. */
const BLANKS = /(?<=\S)[^\S\r\n]+|^[^\S\r\n]{40,}/gm

/**
 * What a stranger wants signed, as the machine reads it that takes the signature, and with nothing in it that is unseen or covers
 * something else. The user and all that warns him read this, and not what the stranger has written.
 */
export const asRead = (text: string) =>
  withoutPiles(showUnseen(withoutNumbers(text).replace(/(?<!\\)\\+\//g, '/'))).replace(BLANKS, ' ')

/**
 * Some services take the signature of bytes that are written out: of a hash, or of a whole order. What is good for once is shorter, as
 * are addresses.
 */
const WRITTEN_OUT = /^\s*((0x)?[\da-f]{41,}|(?!\w+:\/\/)(\n?[\w+/=.:,-]){43,})\s*$/i
export const isWrittenOut = (text: string) => WRITTEN_OUT.test(text)
