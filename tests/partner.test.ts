import type { Page } from '@playwright/test'
import { LONG_PAST, openOwnApp } from './phone'
import { expect, test } from './test'

const LINKS = 'partner/get_links'
const SET = 'partner/set_link_settings'
const open = (page: Page) => page.evaluate(() => simulator.navigate('PARTNER_INTEGRATION', {}))
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true }).last()
const card = (page: Page, name: string) => page.getByRole('article', { name, exact: true })
const muted = (page: Page, name: string) => card(page, name).getByText('Muted')
const scope = (page: Page, name: string) => card(page, name).getByRole('button', { name: /^Select alert type/ })

test('a chat can be linked with a code, and then muted', async ({ page, steer }) => {
  await steer('POST rules', { path: LINKS, status: 503 })
  await page.clock.install()
  await openOwnApp(page)
  await open(page)
  // While the app does not know whether the user has linked chats, it does not offer to link the first one.
  await expect(button(page, 'Try again')).toBeVisible()
  await expect(button(page, 'New integration')).toHaveCount(0)
  await steer('DELETE rules') // The page tries again by itself.

  await button(page, 'New integration').dblclick()
  const code = (await card(page, 'New code').getByText(/^\/pl/).innerText()).replace('/pl ', '')
  expect(await steer('GET requests?path=partner/add_link')).toHaveLength(1)
  await button(page, 'New').click()
  await expect(card(page, 'New code')).toHaveCount(1)
  await steer('POST chats', { code, type: 'DISCORD', name: 'Night watch' })
  await page.clock.runFor(30_000)
  await expect(card(page, 'Night watch')).toBeVisible()
  const asked = async () => (await steer(`GET requests?path=${LINKS}`)).length
  const before = await asked()
  await page.clock.runFor(50_000) // Not a full minute, since the app may reload data that is older.
  expect(await asked()).toBe(before)

  await card(page, 'Night watch').getByRole('switch').click()
  await expect(muted(page, 'Night watch')).toBeVisible()
  await expect.poll(() => steer(`GET requests?path=${SET}`)).toMatchObject([{ params: { mute: '1', setting: '1' } }])
})

test('changes to several chats at the same time are all kept, and a refused one is undone', async ({ page, steer }) => {
  await openOwnApp(page, { secretPhrase: LONG_PAST })
  await open(page)
  await steer('POST rules', { path: SET, delay: 2000 })
  await card(page, 'Trading desk').getByRole('switch').click()
  await scope(page, 'Night watch').click()
  await page.getByRole('radio', { name: 'All' }).click()
  await scope(page, 'Trading desk').click()
  await page.getByRole('radio', { name: 'Whitelist' }).click()
  await button(page, 'ETH').click()
  const isTaken = page.waitForResponse((answer) => answer.request().postData()?.includes('whitelist=ETH') ?? false)
  await button(page, 'Done').click()
  const holds = async () => {
    await expect(muted(page, 'Trading desk')).toBeVisible()
    await expect(scope(page, 'Trading desk')).toHaveText('Whitelist')
    await expect(button(page, 'Whitelist settings, 1')).toBeVisible()
    await expect(scope(page, 'Night watch')).toHaveText('All')
  }
  await holds()
  const stored = async () => (await steer(`GET requests?path=${SET}`)).map(({ params }: { params: object }) => params)
  await expect.poll(stored).toContainEqual(expect.objectContaining({ mute: '1', setting: '2', whitelist: 'ETH' }))
  await isTaken
  await steer('DELETE rules')
  await page.reload()
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible()
  await open(page)
  await holds()

  await steer('POST rules', { path: SET, body: { result: 'error_param' }, times: 1 })
  await card(page, 'Trading desk').getByRole('switch').click()
  await expect(muted(page, 'Trading desk')).toHaveCount(0)
  await holds()
})

test('a whitelist keeps the tokens that the service does not follow', async ({ page, steer }) => {
  const link = { link_id: 4, link_type: 1, chat_name: 'Old friends', setting: 2, whitelist: 'BTC,OLD' }
  const linked = { path: LINKS, body: { result: 'success', data: { items: [link] } } }
  await steer('POST rules', linked)
  await steer('POST rules', { path: 'onchain/get_monitor_tokens', status: 503 })
  await openOwnApp(page, { secretPhrase: LONG_PAST })
  await open(page)
  const lists = async () =>
    (await steer(`GET requests?path=${SET}`)).map(({ params }: { params: { whitelist: string } }) => params.whitelist)

  await button(page, 'Whitelist settings, 2').click()
  await button(page, 'Done').click()
  await expect.poll(lists).toEqual(['BTC,OLD'])

  await steer('DELETE rules')
  await steer('POST rules', linked)
  await button(page, 'Whitelist settings, 2').click()
  await button(page, 'Add token').click()
  await expect(button(page, 'BTC')).toHaveCount(0)
  await button(page, 'ETH').click()
  await expect(button(page, 'Remove: OLD')).toBeVisible()
  await button(page, 'Done').click()
  await expect.poll(lists).toEqual(['BTC,OLD', 'BTC,OLD,ETH'])
})
