import type { Browser, BrowserContext, Page } from '@playwright/test'
import { skipGreeting } from '../tests/skipGreeting.ts'
import { afterLongUse } from './fullState.ts'

type Storage = Awaited<ReturnType<BrowserContext['storageState']>>
/** A built app that runs with its own sandbox. `bareUrl` is an app that only shows one word, for comparison. */
export type App = { browser: Browser; url: string; bareUrl: string; folder: string; used?: Promise<Storage> }

/** Runs in the page, and returns the current time once the page is ready. */
type Ready = () => number | string | boolean | undefined
export const hasText: Ready = () => document.querySelector<HTMLElement>('#root')?.innerText.trim() && performance.now()
const hasTabs: Ready = () => {
  // Pages behind the current one have tabs too.
  const isInFront = [...document.querySelectorAll('[role=tab]')].some((tab) => {
    const { x, y, width, height } = tab.getBoundingClientRect()
    return tab.contains(document.elementFromPoint(x + width / 2, y + height / 2))
  })
  return isInFront && performance.now()
}

type Options = {
  url?: string
  isReady?: Ready
  /** Opens the app on a new phone. Otherwise the phone contains the data of a year of use. */
  isNew?: boolean
  /** Reduces the speed of the processor to a quarter. */
  isSlowed?: boolean
  prepare?: (page: Page) => Promise<unknown>
}

/** Opens the app, or another page, with an empty browser cache. `startMs` is how long it took to be ready. */
export async function open(app: App, { url = app.url, isReady = hasTabs, isNew, isSlowed, prepare }: Options = {}) {
  const storageState = isNew ? undefined : await (app.used ??= phoneAfterAYear(app))
  const page = await app.browser.newPage({ viewport: { width: 390, height: 844 }, storageState })
  const session = await page.context().newCDPSession(page)
  const rate = isSlowed ? 4 : 1
  await session.send('Emulation.setCPUThrottlingRate', { rate })
  // Measures the processor time of the page, to which other programs do not add.
  await session.send('Performance.enable', { timeDomain: 'threadTicks' })
  await prepare?.(page)
  await page.goto(url, { waitUntil: 'commit' })
  const startMs = Number(await (await page.waitForFunction(isReady)).jsonValue())

  async function workMs() {
    const { metrics } = await session.send('Performance.getMetrics')
    return 1000 * metrics.find(({ name }) => name === 'TaskDuration')!.value
  }
  /** Waits until the page does almost nothing any more, for ten seconds at most. */
  async function rest() {
    for (let turn = 0, last = -Infinity; turn < 20; turn++) {
      const now = await workMs()
      if (now - last < 25 * rate) return
      last = now
      await page.waitForTimeout(500)
    }
  }
  return { page, startMs, workMs, rest, close: () => page.context().close() }
}

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

/** The browser storage of a user who has used the app for a year, and has connected the wallet to five dapps. */
async function phoneAfterAYear({ browser, url }: App) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } })
  const page = await skipGreeting(await context.newPage())
  await page.goto(url)
  await page.waitForFunction(() => localStorage['fast:redux-state'].includes('"accessToken":"'))
  await page.getByRole('tab', { name: 'Wallet' }).click()
  await page.getByRole('button', { name: / USDT/ }).waitFor() // This button appears when the balances have loaded.
  for (let count = 0; count < 5; count++) {
    const site = await browser.newPage() // Each new page counts as another dapp.
    await site.goto(`${url}/_dapp`)
    await press(site, 'Connect a wallet')
    const link = await site.getByText(/^wc:/).textContent()
    await page.evaluate((text) => simulator.openLink(text), link!)
    await press(page, 'Connect')
    await press(page, 'OK')
    await site.close()
  }
  const storage = await context.storageState()
  await context.close()
  for (const entry of storage.origins.flatMap(({ localStorage }) => localStorage))
    if (entry.name === 'fast:redux-state') entry.value = JSON.stringify(afterLongUse(JSON.parse(entry.value)))
  return storage
}

/** Finds an element on the current page, and not on those behind it. */
export const inFront = (page: Page, testId: string) =>
  page.getByTestId(testId).and(page.locator(':not([aria-hidden=true] *)')).filter({ visible: true })

/** Milliseconds from the user's press until the screen shows an element that matches the selector. */
export async function timeOfPress(page: Page, press: () => Promise<unknown>, selector: string) {
  await page.evaluate((wanted) => {
    const isThere = () =>
      [...document.querySelectorAll(wanted)].some((found) =>
        found.checkVisibility({ visibilityProperty: true, opacityProperty: true }),
      )
    globalThis.shown = new Promise((resolve) => {
      const look = (since: number) =>
        requestAnimationFrame(() => {
          // This task runs right after the frame has been painted, before any other work of the page.
          if (isThere()) void scheduler.postTask(() => resolve(performance.now() - since), { priority: 'user-blocking' })
          else look(since)
        })
      addEventListener('click', ({ timeStamp }) => look(timeStamp), { capture: true, once: true })
    })
  }, selector)
  await press()
  return page.evaluate(() => shown)
}
declare global {
  var shown: Promise<number>
}
