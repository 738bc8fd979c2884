import type { Page } from '@playwright/test'
import { expect, test } from './test'

const heading = (page: Page, name: string) => page.getByRole('heading', { name })
const tabs = (page: Page) => page.getByRole('tab')
const isHome = (page: Page) => expect(tabs(page)).toContainText(['Home', 'Signal', 'Notification', 'Wallet', 'Account'])
const saved = (page: Page) => page.evaluate(() => JSON.parse(localStorage['fast:redux-state'] ?? '{}'))
const vaultOf = async (page: Page) => (await saved(page)).engine?.backgroundState.TavrinKeyringController.vault ?? {}
/** Another app comes to the front, and then this one again. */
const comeBack = (page: Page) =>
  page.evaluate(() => {
    simulator.set({ active: false })
    simulator.set({ active: true })
  })

test('a first start that is killed before or after it has saved its wallet makes no second one', async ({ page }) => {
  await page.addInitScript(() => {
    // Each start saves one text with a wallet more than the one before.
    const start = Number(sessionStorage.getItem('start') ?? 0)
    sessionStorage.setItem('start', String(start + 1))
    let left = start
    const fast = Object.getPrototypeOf(localStorage)
    const write = fast.setItem
    fast.setItem = function (key: string, text: string) {
      if (start > 1 || !text.includes('"vault":{"') || left-- > 0) write.call(this, key, text)
      else document.title = 'killed'
    }
  })
  const vaults = []
  for (let start = 0; start < 2; start++) {
    await page.goto('/')
    await expect(page).toHaveTitle('killed')
    vaults.push(await vaultOf(page))
  }
  await page.goto('/')
  await isHome(page)
  await expect.poll(async () => JSON.stringify((await saved(page)).auth)).toContain('"accessToken":"')
  expect(vaults).toEqual([{}, await vaultOf(page)])
  expect(Object.keys(vaults[1])).toHaveLength(1)
})

test('without a connection the app says so, until there is one', async ({ page }) => {
  await page.addInitScript(() => Object.assign(globalThis, { simulator: { online: false } }))
  await page.goto('/')
  const notice = heading(page, 'Are you on the moon?')
  await expect(notice).toBeVisible()
  await page.getByRole('button', { name: 'Try again' }).click()
  await page.keyboard.press('Escape')
  await expect(notice).toBeVisible()
  await page.evaluate(() => simulator.set({ online: true }))
  await page.getByRole('button', { name: 'Try again' }).click()
  await isHome(page)
  await expect(notice).toBeHidden()
  await page.evaluate(() => {
    simulator.set({ active: false })
    simulator.set({ online: false })
    simulator.set({ active: true })
  })
  await expect(notice).toBeVisible()
})

test('home-screen widgets draw themselves anew when the app leaves the front', async ({ page }) => {
  await page.goto('/')
  await isHome(page)
  const reloads = () => page.evaluate(() => simulator.events.filter(({ service }) => service === 'widgets').length)
  expect(await reloads()).toBe(0)
  await comeBack(page)
  expect(await reloads()).toBe(1)
})

test('a page whose code does not come at first opens as soon as it does', async ({ page }) => {
  const code = /\/pages-\w+\.js$/
  await page.route(code, (route) => route.abort())
  await page.goto('/')
  await tabs(page).filter({ hasText: 'Signal' }).click()
  await expect(page.getByRole('progressbar', { name: 'Loading' }).filter({ visible: true })).toBeVisible()
  await page.unroute(code)
  await expect(page.getByRole('article').filter({ visible: true }).first()).toBeVisible()
})

test('maintenance takes the place of the app, and ends by itself', async ({ page }) => {
  await page.addInitScript(() => Object.assign(globalThis, { simulator: { remoteConfig: { is_maintainance_app: 'true' } } }))
  await page.goto('/')
  await expect(heading(page, 'Under maintenance')).toBeVisible()
  await expect(tabs(page)).toHaveCount(0)
  await page.evaluate(() => simulator.set({ remoteConfig: {} }))
  await comeBack(page)
  await isHome(page)
})

test('a version that is too old leads to the store, and nowhere else', async ({ page, steer }) => {
  const versions = { min_client_version: 2, latest_client_version: 2 }
  await steer('POST rules', { path: 'general/get_global_config', body: { data: versions } })
  await page.goto('/')
  const offer = page.getByRole('dialog').filter({ hasText: 'New version available' })
  await expect(offer).toBeInViewport()
  // A browser cannot open the store of a phone.
  await page.evaluate(() => {
    window.open = (address) => {
      document.title = String(address)
      return null
    }
  })
  await page.keyboard.press('Escape')
  await expect(offer.getByRole('button')).toHaveText(['Install'])
  await offer.getByRole('button').click()
  await expect(page).toHaveTitle(/apps\.apple\.com/)
  await expect(offer).toBeInViewport()
  await steer('DELETE rules')
  await comeBack(page)
  await expect(offer).toBeHidden()
  await isHome(page)
})

test('a page that fails while it is drawn leaves the rest of the app usable', async ({ page }) => {
  await page.goto('/')
  await tabs(page).filter({ hasText: 'Signal' }).click()
  await page.evaluate(() => {
    const name: { self?: object } = {} // No page can show such a name.
    name.self = name
    simulator.navigate('TOKEN_PAGE', { name })
  })
  const notice = heading(page, 'Strange creatures have just broken in!')
  await expect(notice).toBeVisible()
  await page.evaluate(() => simulator.navigate('TOKEN_PAGE', { name: 'eth' }))
  await expect(notice).toBeHidden()
  await page.getByRole('button', { name: 'Back' }).click()
  await isHome(page)
  // What stood below it has not been drawn afresh.
  await expect(tabs(page).filter({ hasText: 'Signal' })).toHaveAttribute('aria-selected', 'true')
})

test('a back end that is down at the start is missed by nobody once it is up', async ({ page, steer }) => {
  await steer('POST rules', { path: '*', status: 503 })
  await page.goto('/')
  for (const name of ['Home', 'Signal', 'Notification']) {
    await tabs(page).filter({ hasText: name }).click()
    await expect(page.getByRole('progressbar')).toHaveCount(0)
  }
  await expect.poll(async () => (await saved(page)).general.errorGetGlobalConfig).toBe('http_503')
  await steer('DELETE rules')
  const held = async () => {
    const { auth, general, user } = await saved(page)
    const isSignedIn = JSON.stringify(auth).includes('"accessToken":"')
    return [
      isSignedIn,
      ...[general.chainListObject, general.RPCs, general.tokens, user].map((part) => Object.keys(part).length > 0),
    ]
  }
  await expect.poll(held).toEqual([true, true, true, true, true])
  await tabs(page).filter({ hasText: 'Signal' }).click()
  await expect(page.getByRole('article').filter({ visible: true }).first()).toBeVisible()
})
