import type { Page } from '@playwright/test'
import { greeted } from '../tests/greeted.ts'
import { type App, on } from './browser.ts'
import { scrollAgainstBoxes } from './scroll.ts'

const SIGNALS = 500

/** The Latest feed, whose first page holds all the signals. */
async function openFeed({ browser, url }: App) {
  const page = await greeted(await browser.newPage({ viewport: { width: 390, height: 844 } }))
  await page.route('**/onchain/get_latest_signals?*', async (route) => {
    const address = new URL(route.request().url())
    address.searchParams.set('limit', String(SIGNALS))
    const answer = await (await route.fetch({ url: address.href })).json()
    const sent = answer.data.latest_signals
    answer.data.latest_signals = Array.from({ length: SIGNALS }, (_, index) => sent[index % sent.length])
    await route.fulfill({ json: answer })
  })
  await page.goto(url)
  await page.getByRole('tab', { name: 'Signal' }).click()
  await page.getByTestId('signals').first().getByRole('article').first().waitFor()
  return page
}

async function* scrolls(app: App) {
  yield* scrollAgainstBoxes(app, await openFeed(app), 'signals')
}

const timeOf = async (work: () => Promise<unknown>) => {
  const start = performance.now()
  await work()
  return performance.now() - start
}
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true }).filter({ visible: true }).first()

async function* pages(app: App) {
  const page = await openFeed(app)
  for (let round = 0; round < 15; round++) {
    const card = page
      .getByTestId('signals')
      .getByRole('article')
      .nth(round % 2)
    const signal = await timeOf(async () => {
      await card.getByRole('heading').click()
      await page.getByTestId('signal-text').waitFor()
    })
    await page.goBack()
    await card.waitFor()
    const empty = await timeOf(async () => {
      await page.evaluate(() => simulator.navigate('PASSCODE_N_BIOMETRICS')) // It has one row.
      await heading(page, 'Passcode').waitFor()
    })
    await page.goBack()
    await card.waitFor()
    yield signal / empty
  }
}

export const measurements = {
  [`frames on time in the feed with ${SIGNALS} signals, against empty boxes`]: () => on(scrolls),
  'time from the press on a signal to its text, against an empty page': () => on(pages),
}
