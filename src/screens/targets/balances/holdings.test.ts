import { expect, test } from 'vitest'
import { holdingsOf, pageOf, slicesOf } from './holdings'

/** Holdings of `count` tokens. `T0` is worth least. */
const holdings = (count: number) =>
  holdingsOf(
    Object.fromEntries(
      Array.from({ length: count }, (_, i) => {
        const part = { amount: 1, amount_usd: i + 1 }
        return [`T${i}`, { token: `T${i}`, balances: [part, part] }]
      }),
    ),
  )

test.each([
  { count: 12, wanted: 3, page: 3, pages: 3, rows: ['T1', 'T0'] },
  { count: 7, wanted: 3, page: 2, pages: 2, rows: ['T1', 'T0'] }, // The list has become shorter since the user opened page 3.
  { count: 0, wanted: 2, page: 0, pages: 0, rows: [] },
])('page $wanted of $count holdings is page $page', ({ count, wanted, page, pages, rows }) => {
  const shown = pageOf(holdings(count), wanted)
  expect(shown).toMatchObject({ page, count: pages })
  expect(shown.rows.map(({ token }) => token)).toEqual(rows)
})

test('the fifth slice adds up all tokens without a slice of their own', () => {
  expect(slicesOf(holdings(4)).map(({ token }) => token)).toEqual(['T3', 'T2', 'T1', 'T0'])
  expect(slicesOf(holdings(6)).at(-1)).toMatchObject({ usd: 2 + 4 })
})
