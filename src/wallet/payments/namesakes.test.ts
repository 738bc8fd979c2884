import { expect, test } from 'vitest'
import { markNamesakes } from './namesakes'

test('a listed token that could be taken for another one is marked, but for the great ones', () => {
  const symbols = ['USDT', 'usdt.', 'USD\u0422', 'ETH', 'KITE', 'KITES', 'TWIN', 'TWIN']
  const listed = symbols.map((symbol, place) => ({ symbol, address: `0x${place}` }))
  listed.push({ symbol: 'USDT', address: '0xdac17f958d2ee523a2206206994597c13d831ec7' })
  const marked = markNamesakes(listed, 1).filter(({ isNamesake }) => isNamesake)
  expect(marked.map(({ address }) => address)).toEqual(['0x0', '0x1', '0x2', '0x3', '0x6', '0x7'])
})
