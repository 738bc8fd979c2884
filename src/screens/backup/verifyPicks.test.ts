import { expect, test } from 'vitest'
import { verifyPicks } from './verifyPicks'

/** "word0" comes twice, as a word can in a real phrase. */
const words = (count: number) => Array.from({ length: count }, (_, index) => `word${index % 11}`)

test.each([
  { title: 'accepts all 12 words in order', phrase: words(12), picked: words(12) },
  { title: 'accepts all 24 words in order', phrase: words(24), picked: words(24) },
  { title: 'rejects missing words', phrase: words(24), picked: words(12), fault: 'error_msg_words' },
  { title: 'rejects the wrong order', phrase: words(12), picked: words(12).reverse(), fault: 'error_msg_valid' },
  { title: 'rejects everything while the phrase is unknown', phrase: [], picked: [], fault: 'error_msg_words' },
])('$title', ({ phrase, picked, fault }) => {
  expect(verifyPicks(phrase, picked)).toBe(fault)
})
