import { type App, fullStorage, newPhone, type Storage } from './app.ts'
import { askersOf, watchCounts } from './counts.ts'

async function count(app: App, storage: Storage) {
  const { page, workUntilRest } = await newPhone(app, { storage })
  await watchCounts(page)
  await page.goto(app.url)
  await page.getByRole('tab').first().waitFor()
  await workUntilRest()
  const { modules, components, atTabs } = await page.evaluate(() => counts)
  await page.close()
  return {
    'modules run before the tabs appear': askersOf(modules.slice(0, atTabs!.modules), app.folder),
    'kilobytes of code loaded by then': atTabs!.bytes / 1000,
    'components drawn by then': atTabs!.components,
    'components drawn until the app rests': components,
  }
}

async function work(app: App, storage: Storage) {
  const { page, workUntilRest } = await newPhone(app, { storage })
  await page.goto(app.url)
  await page.getByRole('tab').first().waitFor()
  const worked = await workUntilRest()
  await page.close()
  return { 'processor time until then, ms': worked }
}

export const rounds = 7

/** The start of the app for somebody who has used it for long. */
export async function* measure(app: App) {
  const storage = await fullStorage(app)
  yield { ...(await count(app, storage)), ...(await work(app, storage)) } // Counts are the same each time.
  for (;;) yield work(app, storage)
}
