import { once } from 'node:events'
import type { AddressInfo } from 'node:net'
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { createSandbox } from './server.ts'

const server = createSandbox((_, response) => response.end('the app'))
let address = ''

beforeAll(async () => {
  await once(server.listen(0, '127.0.0.1'), 'listening')
  address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
})
afterAll(() => void server.close())
beforeEach(() => steer('POST reset'))

async function call(method: string, path: string, body?: string | URLSearchParams) {
  const response = await fetch(`${address}/${path}`, { method, body })
  return { status: response.status, ...(await response.json()) }
}
async function steer(control: string, body?: unknown) {
  const [method = '', path] = control.split(' ')
  return call(method, `_sandbox/${path}`, body === undefined ? undefined : JSON.stringify(body))
}
const requests = async (query = '') => (await fetch(`${address}/_sandbox/requests${query}`)).json()

const path = 'general/get_current_ts'
const askTime = () => call('GET', `api/${path}`)
const statuses = async (count: number) => {
  const seen = []
  for (let i = 0; i < count; i++) seen.push((await askTime()).status)
  return seen
}

test('a rule can replace, refuse, delay and drop an answer', async () => {
  await steer('POST rules', { path, times: 1, body: { result: 'error_token_expired' } })
  expect(await askTime()).toEqual({ status: 200, result: 'error_token_expired' })

  await steer('POST rules', { path, times: 1, status: 503 })
  expect(await askTime()).toMatchObject({ status: 503, result: 'error_server' })

  await steer('POST rules', { path, times: 1, delay: 80 })
  const start = performance.now()
  expect(await askTime()).toMatchObject({ status: 200, result: 'success' })
  expect(performance.now() - start).toBeGreaterThan(75)

  await steer('POST rules', { path, drop: true })
  await expect(askTime()).rejects.toThrow('fetch failed')
  await steer('DELETE rules')
  expect(await askTime()).toMatchObject({ result: 'success' })
})

test.each([
  {
    which: 'those with a number of answers apply in their order',
    rules: [
      { path, times: 1, status: 501 },
      { path, times: 1, status: 502 },
    ],
    seen: [501, 502, 200],
  },
  {
    which: 'the newest one without a number of answers applies',
    rules: [
      { path, status: 501 },
      { path, status: 502 },
    ],
    seen: [502, 502, 502],
  },
  {
    which: 'the one for the exact path comes before one for every path',
    rules: [
      { path, status: 501 },
      { path: '*', times: 1, status: 502 },
    ],
    seen: [501, 501, 501],
  },
  { which: 'one for another HTTP method does not apply', rules: [{ path, method: 'POST', status: 501 }], seen: [200, 200, 200] },
])('of the rules for a path, $which', async ({ rules, seen }) => {
  for (const rule of rules) await steer('POST rules', rule)
  expect(await statuses(3)).toEqual(seen)
})

test('lists what the app has sent, to the back end and to chain nodes', async () => {
  await fetch(`${address}/api/${path}?a=1%2B1`, { headers: { 'X-Vtr-Lang': 'ko' } })
  expect(await call('POST', 'api/alert/unknown', new URLSearchParams({ name: 'a b&c' }))).toMatchObject({ status: 404 })
  await steer('POST rules', { path: 'node/1/eth_getBalance', body: { result: '0x1' } })
  const ask = JSON.stringify({ method: 'eth_getBalance', params: ['0xab', 'latest'] })
  expect(await call('POST', 'node/1', ask)).toMatchObject({ status: 200, result: '0x1' })

  expect(await requests()).toMatchObject([
    { method: 'GET', path, params: { a: '1+1' }, headers: { 'x-vtr-lang': 'ko' } },
    { method: 'POST', path: 'alert/unknown', params: { name: 'a b&c' } },
    { method: 'POST', path: 'node/1/eth_getBalance', params: ['0xab', 'latest'] },
  ])
  expect(await requests('?path=alert/unknown')).toHaveLength(1)
})

test('the back end refuses with an error code and HTTP 200', async () => {
  expect(await call('GET', 'api/general/get_gas_price?chain_id=1')).toMatchObject({ status: 200, result: 'success' })
  expect(await call('GET', 'api/general/get_gas_price?chain_id=2')).toMatchObject({ status: 200, result: 'error_param' })
})

test('a reset restores the initial state', async () => {
  await steer('POST clock', { offset: 3600 })
  await steer('POST rules', { path: '*', status: 500, times: 1 })
  await statuses(1)
  expect((await askTime()).data.current_ts).toBeGreaterThan(Date.now() / 1000 + 3590)
  await steer('POST reset')
  expect(await requests()).toEqual([])
  expect((await askTime()).data.current_ts).toBeLessThan(Date.now() / 1000 + 10)
})

test.each([
  { control: 'POST rules', body: { path, dealy: 5 }, says: 'no "dealy"' },
  { control: 'POST rules', body: { status: 500 }, says: '"path"' },
  { control: 'POST rules', body: { path, status: 42 }, says: '"status"' },
  { control: 'POST rules', body: null, says: 'JSON object' },
  { control: 'POST clock', body: { offset: '5' }, says: '"offset"' },
  { control: 'GET wrold', body: undefined, says: 'GET world' },
])('an invalid control call gets the reason: $says', async ({ control, body, says }) => {
  expect(await steer(control, body)).toEqual({ status: 400, error: expect.stringContaining(says) })
})

test('a page of another origin may send requests with the headers of the app', async () => {
  const headers = { origin: 'http://10.0.0.2', 'access-control-request-headers': 'x-vtr-lang,x-vtr-client-id' }
  const preflight = await fetch(`${address}/api/${path}`, { method: 'OPTIONS', headers })
  expect(preflight.ok).toBe(true)
  expect(preflight.headers.get('access-control-allow-headers')).toBe(headers['access-control-request-headers'])
  expect(preflight.headers.get('access-control-allow-origin')).toBe('*')
  expect(await requests()).toEqual([])
})
