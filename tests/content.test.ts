import type { Locator, Page } from '@playwright/test'
import { textPage } from '@/data/richContent/pages'
import { expect, test } from './test'

test('HTML in an untrusted text is shown as plain text, and its embeds cannot reach the app', async ({ page }) => {
  page.on('dialog', () => expect('a script of the text').toBe('kept from running'))
  await page.emulateMedia({ colorScheme: 'dark' })
  await page.goto('/gallery#Content')
  await expect(page.getByText('<img src=x onerror=alert(1)>')).toBeVisible()
  await expect(page.locator('img[src="x"]')).toHaveCount(0)

  const post = page.locator('iframe[title*="twitter"]')
  const text = post.contentFrame().getByRole('article')
  await expect(text).toHaveCSS('background-color', 'rgb(21, 32, 43)')
  // Reads all frames at once, since that of the missing video disappears.
  const rights = await page.locator('iframe').evaluateAll((frames) => frames.map((frame) => frame.getAttribute('sandbox')))
  for (const right of rights) expect(right).toMatch(/^allow-scripts( allow-popups)?$/)
  const heightOf = async (box: Locator) => Math.round((await box.boundingBox())!.height)
  // The post has its full height before the user scrolls to it, so that nothing jumps.
  await expect.poll(async () => (await heightOf(post)) - (await heightOf(text))).toBe(0)

  // The app ignores a height that does not come from the frame itself.
  const height = await heightOf(post)
  await page.evaluate(() => postMessage(JSON.stringify({ type: 'height', value: 5000 }), '*'))
  await page.waitForTimeout(100)
  expect(await heightOf(post)).toBe(height)

  await expect(page.getByText('Something went wrong!')).toBeVisible() // This notice replaces the missing video.
})

// An iPhone scales down a page that is wider than its screen, and makes all text smaller.
test('a long hash does not make a text wider than an iPhone', async ({ page }) => {
  const span = { text: `0x${'7f'.repeat(32)}` }
  await page.setContent(
    textPage([{ type: 'line', style: 'paragraph', spans: [span] }], { color: '#000', linkColor: '#00f', textScale: 1 }),
  )
  expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBe(390)
})

test('a picture can be looked at closely, saved and shared', async ({ page, sandbox }) => {
  await openPicture(page, `${sandbox}/_pictures/chart`)
  const picture = page.getByRole('img', { name: 'Picture' })
  const widthOf = async () => Math.round((await picture.boundingBox())!.width)
  await expect(picture).toBeVisible()
  const width = await widthOf()
  await expect(async () => {
    await picture.dblclick({ force: true }) // The view around the picture takes the click, but may not be ready at once.
    await expect.poll(widthOf, { timeout: 2000 }).toBe(Math.round(2.5 * width))
  }).toPass()

  const download = page.waitForEvent('download')
  await choose(page, 'Save photo')
  await download
  await expect(page.getByText('Photo saved')).toBeVisible()
  await choose(page, 'Share')
  await expect.poll(() => page.evaluate(() => simulator.events.filter(({ service }) => service === 'share').length)).toBe(1)
  await expect(page.getByRole('button', { name: 'Share' })).toBeHidden()
})

test('a missing picture offers another try, and is not reported as saved', async ({ page, sandbox }) => {
  await openPicture(page, `${sandbox}/_embeds/gone`)
  await expect(page.getByRole('button', { name: 'Try again' })).toBeVisible()
  await choose(page, 'Save photo')
  await expect(page.getByText('Failed to save photo')).toBeVisible()
})

async function openPicture(page: Page, address: string) {
  await page.goto('/')
  await expect(page.getByRole('tab').first()).toBeVisible()
  await page.evaluate((uri) => simulator.navigate('IMAGE_DETAIL', { uri }), address)
}

async function choose(page: Page, action: string) {
  await page.getByRole('button', { name: 'Options' }).click()
  await page.getByRole('button', { name: action }).click()
}
