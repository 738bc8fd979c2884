import { greeted } from '../tests/greeted.ts'
import { type App, on } from './browser.ts'
import { afterLongUse } from './fullState.ts'
import { scrollAgainstBoxes } from './scroll.ts'

const owner = { passcode: '135790', secretPhrase: `${'test '.repeat(11)}junk` }

/** What the phone holds of somebody with 60 tokens who has made 500 transactions. */
async function fullWallet({ browser, url }: App) {
  const page = await greeted(await browser.newPage())
  await page.goto(url)
  await page.getByRole('tab').first().waitFor()
  await page.evaluate((given) => simulator.own(given), owner)
  await page.getByRole('tab', { name: 'Wallet' }).click()
  await page.getByRole('button', { name: / USDT/ }).waitFor() // The balances are there.
  const storage = await page.context().storageState()
  await page.close()
  for (const entry of storage.origins.flatMap(({ localStorage }) => localStorage))
    if (entry.name === 'fast:redux-state') entry.value = JSON.stringify(afterLongUse(JSON.parse(entry.value)))
  return storage
}

async function* scrolls(app: App, tab: string) {
  const page = await app.browser.newPage({ viewport: { width: 390, height: 844 }, storageState: await fullWallet(app) })
  await page.goto(app.url)
  await page.getByRole('tab', { name: 'Wallet' }).click()
  for (const digit of owner.passcode) await page.getByRole('button', { name: digit, exact: true }).click()
  await page.getByRole('tab', { name: tab }).click()
  yield* scrollAgainstBoxes(app, page, 'wallet')
}

export const measurements = {
  'frames on time in the 500 activities of the wallet tab, against empty boxes': () => on((app) => scrolls(app, 'History')),
  'frames on time in its 60 tokens, against empty boxes': () => on((app) => scrolls(app, 'Tokens')),
}
