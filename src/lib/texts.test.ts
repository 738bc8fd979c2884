import { expect, test } from 'vitest'
import {
  addressTypeToString,
  withHttps,
  genSlugLink,
  isSafeLink,
  isValidHttpUrl,
  readIntent,
  shortenDisplayText,
  validateEmail,
  validateName,
} from './texts'

test.each([
  [genSlugLink('Đồng  Bitcoin tăng mạnh!', 42), 'dong--bitcoin-tang-manh-42'],
  [genSlugLink('比特币', 7), '-7'],
  [shortenDisplayText('123456789'), '12345...'],
  [shortenDisplayText('12345678'), '12345678'],
  [addressTypeToString('sm'), 'Smart Trader'],
  [addressTypeToString('multi_sign'), 'multi_sign'],
  [addressTypeToString('constructor'), 'constructor'],
])('a text is converted to "%s"', (text, expected) => {
  expect(text).toBe(expected)
})

test.each([
  { check: validateName, right: ['Ann7'], wrong: ['', 'Ann 7', 'Ánn'] },
  { check: validateEmail, right: ['a.b+c@d-e.org'], wrong: ['a b@c.de', 'a@', '@c.de'] },
  { check: isValidHttpUrl, right: ['https://a.b/c', 'http://a'], wrong: ['a.b', 'javascript:alert(1)', 'vantorel://a'] },
  {
    check: isSafeLink,
    right: ['https://a.b/c', 'tg://resolve?domain=a'],
    wrong: ['', 'a.b', 'JavaScript:alert(1)', ' java\nscript:alert(1)', 'data:text/html,a'],
  },
])('$check.name accepts only valid texts', ({ check, right, wrong }) => {
  expect(right.filter((text) => !check(text))).toEqual([])
  expect(wrong.filter(check)).toEqual([])
})

test.each([
  ['http://kite.example/a?b=http://c', 'https://kite.example/a?b=http://c'],
  ['HTTP://kite.example', 'https://kite.example'],
  ['http://localhost:8080/_dapp', 'http://localhost:8080/_dapp'],
  ['https://kite.example/', 'https://kite.example/'],
])('%s is opened as %s', (link, expected) => expect(withHttps(link)).toBe(expected))

const swap =
  'intent://swap?a=b#Intent;scheme=kite;package=example.kite;S.browser_fallback_url=https%3A%2F%2Fkite.example%2Fa%3Db;end'
test.each([
  [swap, ['kite://swap?a=b', 'https://kite.example/a=b', 'market://details?id=example.kite']],
  [
    'intent:#Intent;package=example.kite;S.browser_fallback_url=%E0%A4%A;end',
    [expect.any(String), 'market://details?id=example.kite'],
  ],
  ['kite://swap', ['kite://swap']],
])('the link %s leads to %j', (link, expected) => expect(readIntent(link)).toEqual(expected))

test('a link with very many parts is read quickly', () => {
  const started = performance.now()
  readIntent(`intent:${'#Intent;'.repeat(100_000)}`)
  expect(performance.now() - started).toBeLessThan(1000)
})
