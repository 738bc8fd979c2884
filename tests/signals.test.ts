import type { Page } from '@playwright/test'
import { expect, test } from './test'

const LATEST = 'onchain/get_latest_signals'
const openSignals = async (page: Page) => {
  await page.goto('/')
  await page.getByRole('tab', { name: 'Signal' }).click()
}
const cards = (page: Page) => page.getByRole('article')
const firstTitle = (page: Page) => cards(page).first().getByRole('heading').innerText()
const busy = (page: Page) => page.getByRole('progressbar').filter({ visible: true })

test('the latest signals come page after page, and stay when a refresh is refused', async ({ page, steer }) => {
  await openSignals(page)
  await expect(cards(page).first()).toBeVisible()
  await page.mouse.move(195, 400)
  const asked = async () =>
    (await steer('GET requests'))
      .filter(({ path }: { path: string }) => path === LATEST)
      .map(({ params }: { params: object }) => params)
  await expect(async () => {
    await page.mouse.wheel(0, 2000)
    expect((await asked()).length).toBeGreaterThan(1)
  }).toPass()
  const [first, second] = await asked()
  expect(first).toMatchObject({ last_publish_time: '0', limit: '5' })
  const { data } = await (await fetch(new URL(`/api/${LATEST}?last_publish_time=0&limit=10`, page.url()))).json()
  const times = data.latest_signals.map(({ publish_time }: { publish_time: number }) => String(publish_time))
  expect(times.indexOf(second.last_publish_time)).toBeGreaterThanOrEqual(4)

  await page.mouse.wheel(0, -99_999)
  await expect(cards(page).first()).toBeInViewport()
  const title = await firstTitle(page)
  await steer('POST rules', { path: LATEST, body: { result: 'error_server' } })
  const before = (await asked()).length
  await page.mouse.move(195, 300)
  await page.mouse.down()
  await page.mouse.move(195, 500, { steps: 8 })
  await page.mouse.up()
  await expect.poll(async () => (await asked()).length).toBeGreaterThan(before)
  await expect(busy(page)).toHaveCount(0)
  expect(await firstTitle(page)).toBe(title)
})

test('newer signals wait behind a sign while the reader is far down, and are taken in at the top', async ({ page, steer }) => {
  await page.clock.install()
  await openSignals(page)
  await expect(cards(page).first()).toBeVisible()
  const answer = await (await fetch(new URL(`/api/${LATEST}?last_publish_time=0&limit=5`, page.url()))).json()
  const [newest] = answer.data.latest_signals
  answer.data.latest_signals.unshift({
    ...newest,
    signal_id: '999999',
    title: 'A whale wakes up',
    publish_time: newest.publish_time + 60,
  })

  await page.mouse.move(195, 400)
  await page.mouse.wheel(0, 1500)
  await expect(cards(page).first()).not.toBeInViewport()
  await steer('POST rules', { path: LATEST, body: answer })
  await page.clock.runFor(300_000)
  const sign = page.getByRole('button', { name: 'New signal' })
  await expect(sign).toBeVisible()
  await expect(page.getByText('A whale wakes up')).toHaveCount(0)
  await sign.click()
  await page.clock.runFor(2000)
  await expect(page.getByText('A whale wakes up')).toBeInViewport()
  await expect(sign).toBeHidden()
})
