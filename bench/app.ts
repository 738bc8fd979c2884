import type { Browser, BrowserContext } from '@playwright/test'
import { afterLongUse } from './fullState.ts'

/** A built app, with an outside world of its own. `bareUrl` is an app of one word. */
export type App = { browser: Browser; url: string; bareUrl: string; folder: string }
export type Storage = Awaited<ReturnType<BrowserContext['storageState']>>

/** A phone with nothing in its caches. With `slowed` its processor has a quarter of the speed. */
export async function newPhone({ browser }: App, { storage, isSlowed = false }: { storage?: Storage; isSlowed?: boolean } = {}) {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 }, storageState: storage })
  const session = await page.context().newCDPSession(page)
  if (isSlowed) await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  // Time that the processor has worked for the page: other programs don't add to it.
  await session.send('Performance.enable', { timeDomain: 'threadTicks' })
  const work = async () => {
    const { metrics } = await session.send('Performance.getMetrics')
    return 1000 * metrics.find(({ name }) => name === 'TaskDuration')!.value
  }
  /** Waits until the page has nothing left to do, and tells how long it has worked by then, in milliseconds. */
  async function workUntilRest() {
    for (let last = -Infinity; ;) {
      const worked = await work()
      if (worked - last < 10) return worked
      last = worked
      await page.waitForTimeout(1000)
    }
  }
  return { page, workUntilRest }
}

/** What the phone holds of somebody who is signed in and has used the app for a year. */
export async function fullStorage({ browser, url }: App) {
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
