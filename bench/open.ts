import type { Browser, BrowserContext, Page } from '@playwright/test'
import { greeted } from '../tests/greeted.ts'
import { afterLongUse } from './fullState.ts'

type Storage = Awaited<ReturnType<BrowserContext['storageState']>>
/** A built app, with an outside world of its own. `bareUrl` is an app of one word. */
export type App = { browser: Browser; url: string; bareUrl: string; folder: string; used?: Promise<Storage> }

/** Runs in the page, and gives the time as soon as it is ready. */
type Ready = () => number | string | boolean | undefined
export const hasText: Ready = () => document.querySelector<HTMLElement>('#root')?.innerText.trim() && performance.now()
const hasTabs: Ready = () => {
  // Pages that are drawn behind have tabs too.
  const isInFront = [...document.querySelectorAll('[role=tab]')].some((tab) => {
    const { x, y, width, height } = tab.getBoundingClientRect()
    return tab.contains(document.elementFromPoint(x + width / 2, y + height / 2))
  })
  return isInFront && performance.now()
}

type Options = {
  url?: string
  isReady?: Ready
  /** On a new phone. Otherwise somebody has used the app on it for a year. */
  isNew?: boolean
  /** Its processor has a quarter of the speed. */
  isSlowed?: boolean
  prepare?: (page: Page) => Promise<unknown>
}

/** Opens the app, or another page, on a phone with nothing in its caches. `startMs` is how long it took to be ready. */
export async function open(app: App, { url = app.url, isReady = hasTabs, isNew, isSlowed, prepare }: Options = {}) {
  const storageState = isNew ? undefined : await (app.used ??= phoneAfterAYear(app))
  const page = await app.browser.newPage({ viewport: { width: 390, height: 844 }, storageState })
  const session = await page.context().newCDPSession(page)
  const rate = isSlowed ? 4 : 1
  await session.send('Emulation.setCPUThrottlingRate', { rate })
  // Counts the time that the processor works for the page: other programs don't add to it.
  await session.send('Performance.enable', { timeDomain: 'threadTicks' })
  await prepare?.(page)
  await page.goto(url, { waitUntil: 'commit' })
  const startMs = Number(await (await page.waitForFunction(isReady)).jsonValue())

  async function workMs() {
    const { metrics } = await session.send('Performance.getMetrics')
    return 1000 * metrics.find(({ name }) => name === 'TaskDuration')!.value
  }
  /** Waits until the page has next to nothing left to do, for ten seconds at most. */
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

/** What the phone holds of somebody who has used the app for a year, and whose wallet five sites may ask. */
async function phoneAfterAYear({ browser, url }: App) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } })
  const page = await greeted(await context.newPage())
  await page.goto(url)
  await page.waitForFunction(() => localStorage['fast:redux-state'].includes('"accessToken":"'))
  await page.getByRole('tab', { name: 'Wallet' }).click()
  await page.getByRole('button', { name: / USDT/ }).waitFor() // The balances are there.
  for (let count = 0; count < 5; count++) {
    const site = await browser.newPage() // Each time another site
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

/** Without the pages that are drawn behind the one in front. */
export const inFront = (page: Page, testId: string) =>
  page.getByTestId(testId).and(page.locator(':not([aria-hidden=true] *)')).filter({ visible: true })

/** Milliseconds from the user's press until a frame shows what it leads to: one of the elements that fit this selector. */
export async function timeOfPress(page: Page, press: () => Promise<unknown>, selector: string) {
  await page.evaluate((wanted) => {
    const isThere = () =>
      [...document.querySelectorAll(wanted)].some((found) =>
        found.checkVisibility({ visibilityProperty: true, opacityProperty: true }),
      )
    globalThis.shown = new Promise((resolve) => {
      const look = (since: number) =>
        requestAnimationFrame(() => {
          // Runs as soon as this frame is drawn, before whatever else the page has to do.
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
