import type { Page } from '@playwright/test'
import { expect, test } from './test'

const heading = (page: Page, name: string) => page.getByRole('heading', { name })
const tabs = (page: Page) => page.getByRole('tab')
const isHome = (page: Page) => expect(tabs(page)).toContainText(['Home', 'Signal', 'Notification', 'Wallet', 'Account'])
const saved = (page: Page) => page.evaluate(() => JSON.parse(localStorage['fast:redux-state'] ?? '{}'))
const vaultOf = async (page: Page) => (await saved(page)).engine?.backgroundState.TavrinKeyringController.vault ?? {}
/** The user switches to another app and back. */
const comeBack = (page: Page) =>
  page.evaluate(() => {
    simulator.set({ active: false })
    simulator.set({ active: true })
  })

test('a first start that is killed before or after saving its wallet does not lead to a second wallet', async ({ page }) => {
  await page.addInitScript(() => {
    // The first start is killed before the wallet is saved, and the second one after that.
    const start = Number(sessionStorage.getItem('start') ?? 0)
    sessionStorage.setItem('start', String(start + 1))
    let savesLeft = start
    const storage = Object.getPrototypeOf(localStorage)
    const write = storage.setItem
    storage.setItem = function (key: string, text: string) {
      if (start > 1 || !text.includes('"vault":{"') || savesLeft-- > 0) write.call(this, key, text)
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

test('the app says that it is offline until it has a connection', async ({ page }) => {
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

test('home-screen widgets are updated when the app goes to the background', async ({ page }) => {
  await page.goto('/')
  await isHome(page)
  const reloads = () => page.evaluate(() => simulator.events.filter(({ service }) => service === 'widgets').length)
  expect(await reloads()).toBe(0)
  await comeBack(page)
  expect(await reloads()).toBe(1)
})

test('a page whose code fails to load opens as soon as the code arrives', async ({ page }) => {
  const code = /\/pages-\w+\.js$/
  await page.route(code, (route) => route.abort())
  await page.goto('/')
  await tabs(page).filter({ hasText: 'Signal' }).click()
  await expect(page.getByRole('progressbar', { name: 'Loading' }).filter({ visible: true })).toBeVisible()
  await page.unroute(code)
  await expect(page.getByRole('article').filter({ visible: true }).first()).toBeVisible()
})

test('the code of sheets is loaded before the first one opens', async ({ page }) => {
  const code = page.waitForRequest(/\/animatedViews-\w+\.js$/)
  await page.goto('/')
  await code
})

test('during maintenance a notice replaces the app, and disappears afterwards', async ({ page }) => {
  await page.addInitScript(() => Object.assign(globalThis, { simulator: { remoteConfig: { is_maintainance_app: 'true' } } }))
  await page.goto('/')
  await expect(heading(page, 'Under maintenance')).toBeVisible()
  await expect(tabs(page)).toHaveCount(0)
  await page.evaluate(() => simulator.set({ remoteConfig: {} }))
  await comeBack(page)
  await isHome(page)
})

test('a version that is too old only offers the way to the store', async ({ page, steer }) => {
  const versions = { min_client_version: 2, latest_client_version: 2 }
  await steer('POST rules', { path: 'general/get_global_config', body: { data: versions } })
  await page.goto('/')
  const offer = page.getByRole('dialog').filter({ hasText: 'New version available' })
  await expect(offer).toBeInViewport()
  // Notes the address, since a browser cannot open a phone's store.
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

test('a page that fails to render leaves the rest of the app usable', async ({ page }) => {
  await page.goto('/')
  await tabs(page).filter({ hasText: 'Signal' }).click()
  await page.evaluate(() => {
    const name: { self?: object } = {} // An object that refers to itself makes the page throw.
    name.self = name
    simulator.navigate('TOKEN_PAGE', { name })
  })
  const notice = heading(page, 'Strange creatures have just broken in!')
  await expect(notice).toBeVisible()
  await page.evaluate(() => simulator.navigate('TOKEN_PAGE', { name: 'eth' }))
  await expect(notice).toBeHidden()
  await page.getByRole('button', { name: 'Back' }).click()
  await isHome(page)
  // The page below has kept its state.
  await expect(tabs(page).filter({ hasText: 'Signal' })).toHaveAttribute('aria-selected', 'true')
})

test('if the back end is down at the start, everything loads once it is up', async ({ page, steer }) => {
  await steer('POST rules', { path: '*', status: 503 })
  await page.goto('/')
  for (const name of ['Home', 'Signal', 'Notification']) {
    await tabs(page).filter({ hasText: name }).click()
    await expect(page.getByRole('progressbar')).toHaveCount(0)
  }
  await expect.poll(async () => (await saved(page)).general.errorGetGlobalConfig).toBe('http_503')
  await steer('DELETE rules')
  const loaded = async () => {
    const { auth, general, user } = await saved(page)
    const isSignedIn = JSON.stringify(auth).includes('"accessToken":"')
    return [
      isSignedIn,
      ...[general.chainListObject, general.RPCs, general.tokens, user].map((part) => Object.keys(part).length > 0),
    ]
  }
  await expect.poll(loaded).toEqual([true, true, true, true, true])
  await tabs(page).filter({ hasText: 'Signal' }).click()
  await expect(page.getByRole('article').filter({ visible: true }).first()).toBeVisible()
})
