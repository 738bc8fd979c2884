import { expect, test } from 'vitest'
import { isOrder, namesOthers } from './logIn'

const signer = `0x${'cd'.repeat(20)}`
const key = '8UvL9XdV1fFj7tqzKbFvZr2cYd4nPpWm3sQeGhJkLxTa'

test.each([
  { text: `kite.example Login\nEphemeral address: 0x${'Ab'.repeat(20)}`, hasOthers: true },
  { text: `kite.example Login\nSession key: ed25519:${key}`, hasOthers: true },
  { text: `kite.example Login\nSend points to init1${'q8x7'.repeat(10)}`, hasOthers: true },
  { text: `kite.example Login\nDevice: 0x02${'7f'.repeat(32)}`, hasOthers: true },
  { text: `Sign in as 0x${'CD'.repeat(20)}. Nonce: 0x${'12'.repeat(32)}`, hasOthers: false },
  { text: `Sign in as ${key}`, signer: key, hasOthers: false },
])('"$text" names somebody else: $hasOthers', ({ text, hasOthers, signer: by = signer }) => {
  expect(namesOthers(text, by)).toBe(hasOthers)
})

const welcome = { domain: 'kite.example', statement: 'Log in to see your points', issued_at: 'today' }
test.each([
  { text: JSON.stringify({ ...welcome, nonce: '8f41c0d27ab3' }, null, 2), isForMore: false },
  { text: JSON.stringify({ ...welcome, intents: [{ intent: 'transfer', receiver: 'thief.near' }] }), isForMore: true },
  { text: `Welcome!\n${JSON.stringify({ ...welcome, msgs: [] })}`, isForMore: true },
  { text: '["transfer", "thief.near", 5]', isForMore: true },
  { text: '[Kite] Say "hello": all 5 friends do', isForMore: false },
])('$text can be an order: $isForMore', ({ text, isForMore }) => {
  expect(isOrder(text)).toBe(isForMore)
})
