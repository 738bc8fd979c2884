import { expect, test, vi } from 'vitest'
import { AppRoute } from '@/config/routes'
import { links } from '@/platform/links'
import { linking } from './linking'

const pairing = 'wc:7f6e@2?relay-protocol=irn&symKey=587d'

test.each([
  ['vantorel://token/eth', { name: AppRoute.TOKEN_PAGE, params: { name: 'eth' } }],
  ['https://platform.vantorel.test/vi/token/eth', { name: AppRoute.TOKEN_PAGE, params: { name: 'eth', lang: 'vi' } }],
  [pairing, { name: AppRoute.MAIN, params: { link: { path: pairing.slice(3), uri: pairing } } }],
  ['vantorel://backup?passcode=000000', { name: AppRoute.BACKUP, params: {} }],
  ['vantorel://wallet', undefined],
  ['vantorel://', undefined],
  ['https://news.example/token/eth', undefined],
  [null, undefined],
])('the page that opens when the link %s starts the app', async (link, route) => {
  vi.spyOn(links, 'first').mockResolvedValueOnce(link)
  const url = await linking.getInitialURL!()
  const [prefix] = linking.prefixes!
  const state = url?.startsWith(prefix!) ? linking.getStateFromPath!(url.slice(prefix!.length)) : undefined
  expect(state?.routes).toEqual(route && [route])
})
