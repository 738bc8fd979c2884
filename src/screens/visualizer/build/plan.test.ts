import { expect, test } from 'vitest'
import { type StartValues, planFrom } from './plan'

const [entity_id, addresses, tokens] = [7, '0xa,0xb', 'ETH,USDT']

test.each<[string, StartValues, object]>([
  ['nothing', {}, { step: 'address', addresses: [], tokens: [], entity: undefined }],
  ['empty texts', { addresses: '', tokens: '' }, { step: 'address', addresses: [], tokens: [] }],
  ['tokens', { tokens }, { step: 'address', tokens: ['ETH', 'USDT'] }],
  ['addresses', { addresses }, { step: 'token', addresses: ['0xa', '0xb'] }],
  ['addresses and an entity', { addresses, entity_id }, { step: 'token', addresses: ['0xa', '0xb'], entity: undefined }],
  ['an entity', { entity_id }, { step: 'token', entity: '7' }],
  ['an entity and tokens', { addresses, tokens, entity_id }, { step: 'finish', addresses: [], entity: '7' }],
  ['a whole graph', { addresses, tokens, from_ts: 0 }, { step: 'finish', isWhole: true, from_ts: undefined }],
  ['a graph with a start', { addresses, tokens, from_ts: 5 }, { step: 'finish', isWhole: false, from_ts: 5 }],
])('opened with %s, the page starts at the first incomplete step', (_, start, plan) => {
  expect(planFrom(start)).toMatchObject(plan)
})
