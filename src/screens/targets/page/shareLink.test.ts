import { expect, test } from 'vitest'
import { choicesOfAddress, choicesOfToken, filterOf } from '@/screens/targets/transactions/filter'
import { shareLink } from './shareLink'

const PAGE = 'https://platform.example/token?name='
const usual = 'sort_type=1&txn_type=0&date_range=1&min_amount='

test.each([
  { what: 'a token page as it opens', choices: choicesOfToken(), params: {}, query: `${usual}4` },
  { what: 'an address page as it opens', choices: choicesOfAddress, params: {}, query: `${usual}1` },
  {
    what: 'a page that a link has opened with a filter',
    choices: choicesOfToken(),
    params: { sort_type: '3', txn_type: '3', date_range: '7', min_amount: '5' },
    query: 'sort_type=3&txn_type=3&date_range=7&min_amount=5',
  },
  {
    what: 'a page that a link has opened with unknown codes',
    choices: choicesOfToken(),
    params: { sort_type: '9', txn_type: '8', date_range: '11', min_amount: '2' },
    query: `${usual}4`,
  },
])('a shared link has the filter of $what', ({ choices, params, query }) => {
  const name = 'A+B & #1'
  const link = shareLink(`${PAGE}${encodeURIComponent(name)}`, 'view_transaction', filterOf(choices, params))
  expect(new URL(link).searchParams.get('name')).toBe(name)
  expect(link.split('&route=')[1]).toBe(`view_transaction&${query}`)
})
