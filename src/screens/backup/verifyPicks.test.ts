import { expect, test } from 'vitest'
import { verifyPicks } from './verifyPicks'

const words = (count: number) => Array.from({ length: count }, (_, index) => `word${index % 11}`) // The first one comes again.

test.each([
  { rule: 'as many words as the phrase has, in their order', phrase: words(12), picked: words(12) },
  { rule: 'also when it has 24', phrase: words(24), picked: words(24) },
  { rule: 'a word is missing', phrase: words(24), picked: words(12), fault: 'error_msg_words' },
  { rule: 'the order is wrong', phrase: words(12), picked: words(12).reverse(), fault: 'error_msg_valid' },
  { rule: 'a phrase that could not be read verifies nothing', phrase: [], picked: [], fault: 'error_msg_words' },
])('$rule', ({ phrase, picked, fault }) => {
  expect(verifyPicks(phrase, picked)).toBe(fault)
})
