/*
 * Tests the charts of the gallery page in a browser: what they show under the pointer, when they
 * load, and how they recover from refused requests. Each chart runs in a sandboxed frame, so the
 * tests look inside that frame.
 */
import { expect, test } from './test'

const PRICES = 'mobile-graph/graph/token-and-volume'

test('a chart shows time and value under the finger, and gets no messages while nothing changes', async ({ page }) => {
  await page.goto('/gallery#Chart')
  const frame = page.getByTitle('Price and volume')
  await expect(frame).toHaveAttribute('sandbox', 'allow-scripts')
  const values = frame.contentFrame().locator('header')
  await expect(values).toHaveText(/2[01] Jun.*\$3\.072K/)
  await frame.hover({ position: { x: 100, y: 120 } })
  await expect(values).toHaveText(/1[89] Jun.*\$3\.093K/)
  const received = () =>
    frame
      .contentFrame()
      .locator('body')
      .evaluate(() => globalThis.received.map(({ message }) => message.type))
  // Leaves time for repeated messages to arrive. The exact comparison below then fails on a third
  // one.
  await page.waitForTimeout(2500)
  expect(await received()).toEqual(['SET_THEME', 'CHART_DATA'])

  // Charts that are far away are not loaded yet.
  await expect(page.getByTitle('Transfers')).toHaveCount(0)
  await page.mouse.wheel(0, 3000)
  await expect(page.getByTitle('Transfers').contentFrame().locator('header')).toHaveText(/\$3\.072K/)
})

test('a chart that fails to load is loaded again by itself', async ({ page, steer }) => {
  await steer('POST rules', { path: PRICES, status: 503 })
  await page.goto('/gallery#Chart')
  await expect(page.getByText('Something went wrong')).toHaveCount(1)
  const refused = (await steer(`GET requests?path=${PRICES}`)).length
  // The count grows without any click, which proves that the chart retries by itself. The rule is
  // lifted only afterwards, so these retries are still refused.
  await expect.poll(async () => (await steer(`GET requests?path=${PRICES}`)).length).toBeGreaterThan(refused)
  await steer('DELETE rules')
  await expect(page.getByText('Something went wrong')).toHaveCount(0)
  await expect(page.getByTitle('Price and volume').contentFrame().locator('header')).toHaveText(/\$3\.072K/)
})
