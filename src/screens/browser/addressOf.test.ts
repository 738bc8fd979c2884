import { expect, test } from 'vitest'
import { settings } from '@/config/settings'
import { addressOf } from './addressOf'

test.each([
  ['https://kite.example/a?b=c#d', 'https://kite.example/a?b=c#d'],
  [' http://kite.example ', 'http://kite.example'],
  ['two words', `${settings.SEARCH_URL}two%20words`],
  ['100% C# & C++', `${settings.SEARCH_URL}100%25%20C%23%20%26%20C%2B%2B`],
  ['javascript:alert(1)', `${settings.SEARCH_URL}javascript%3Aalert(1)`],
  ['file:///etc/hosts', `${settings.SEARCH_URL}file%3A%2F%2F%2Fetc%2Fhosts`],
])('%s leads to %s', (typed, address) => expect(addressOf(typed)).toBe(address))
