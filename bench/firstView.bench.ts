import { type Browser, type BrowserContext, chromium, type Page } from '@playwright/test'
import installBrowser, { findBrowser } from '../tests/browser.ts'
import { afterLongUse } from './fullState.ts'
import { releases } from './releases.ts'
import { serve } from './serve.ts'

const rounds = 21
type Storage = Awaited<ReturnType<BrowserContext['storageState']>>

/** Runs in the page, and gives the time as soon as it is ready. */
type Ready = () => number | string | boolean | undefined
const hasText: Ready = () => document.querySelector<HTMLElement>('#root')?.innerText.trim() && performance.now()
const hasTabs: Ready = () => {
  const tab = document.querySelector('[role=tab]')
  const { x = 0, y = 0, width = 0, height = 0 } = tab?.getBoundingClientRect() ?? {}
  const isInFront = tab?.contains(document.elementFromPoint(x + width / 2, y + height / 2))
  return isInFront && performance.now()
}

/** Milliseconds from the opening of a page until it is ready. */
async function timeTo(isReady: Ready, browser: Browser, url: string, storageState?: Storage) {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 }, storageState })
  await page.goto(url, { waitUntil: 'commit' })
  const elapsedMs = Number(await (await page.waitForFunction(isReady)).jsonValue())
  await page.close()
  return elapsedMs
}

/** What the browser holds of somebody who is signed in and has used the app for long. */
async function fullStorage(browser: Browser, url: string) {
  const page = await browser.newPage()
  await page.addInitScript(() => {
    localStorage['fast:redux-state'] ??= JSON.stringify({ onboarding: { isFirstTime: false } })
  })
  await page.goto(url)
  await page.waitForFunction(() => localStorage['fast:redux-state'].includes('"accessToken":"'))
  const storage = await page.context().storageState()
  await page.close()
  for (const entry of storage.origins.flatMap(({ localStorage }) => localStorage))
    if (entry.name === 'fast:redux-state') entry.value = JSON.stringify(afterLongUse(JSON.parse(entry.value)))
  return storage
}

/** The same user, whose wallet five sites may ask. */
async function connectedStorage(browser: Browser, url: string) {
  const app = await browser.newPage({ storageState: await fullStorage(browser, url) })
  const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
  await app.goto(url)
  for (let count = 0; count < 5; count++) {
    const site = await browser.newPage()
    await site.goto(`${url}/_dapp`)
    await press(site, 'Connect a wallet')
    const link = await site.getByText(/^wc:/).textContent()
    await app.evaluate((text) => simulator.openLink(text), link!)
    await press(app, 'Connect')
    await press(app, 'OK')
    await site.close()
  }
  const storage = await app.context().storageState()
  await app.close()
  return storage
}

async function* openingsWithSites() {
  const { ours } = await releases('web')
  installBrowser()
  const app = await serve(ours)
  const browser = await chromium.launch({ executablePath: findBrowser() })
  try {
    const [alone, connected] = [await fullStorage(browser, app.url), await connectedStorage(browser, app.url)]
    const open = (storage: Storage) => timeTo(hasTabs, browser, app.url, storage)
    await open(connected)
    for (let round = 0; round < rounds; round++) yield (await open(connected)) / (await open(alone))
  } finally {
    await browser.close()
    app.close()
  }
}

const openings = (isReady: Ready, storageOf?: typeof fullStorage) =>
  async function* () {
    const { ours, bare } = await releases('web')
    installBrowser()
    const [app, bareApp] = [await serve(ours), await serve(bare)]
    const browser = await chromium.launch({ executablePath: findBrowser() })
    try {
      const storage = await storageOf?.(browser, app.url)
      const openApp = () => timeTo(isReady, browser, app.url, storage)
      const openBare = () => timeTo(hasText, browser, bareApp.url)
      await openApp() // The first pages also warm up the browser.
      await openBare()
      for (let round = 0; round < rounds; round++) yield (await openApp()) / (await openBare())
    } finally {
      await browser.close()
      app.close()
      bareApp.close()
    }
  }

export const measurements = {
  'time to the first view, against a bare app': openings(hasText),
  'time to usable tabs with a full store, against the first view of a bare app': openings(hasTabs, fullStorage),
  'time to usable tabs with five sites connected, against none': openingsWithSites,
}
