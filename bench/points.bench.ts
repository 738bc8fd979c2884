/*
 * Opens the points page with a made-up ledger instead of the sandbox's answer, then hands the page
 * to the shared scroller, which yields its smoothness relative to plain boxes. The route has to be
 * set before the page loads, or the first request would get past it.
 */
import type { PointTransaction } from '../src/data/user/records.ts'
import { greeted } from '../tests/greeted.ts'
import { type App, on } from './browser.ts'
import { scrollAgainstBoxes } from './scroll.ts'

const ENTRIES = 500

const entryOf = (index: number): PointTransaction => {
  // Indexes 0, 3, 6 and so on lose 10 points, and the others gain 5.
  const [before_point, after_point] = index % 3 ? [100, 105] : [105, 95]
  // Seconds, one hour apart with the newest first, so times and ids both fall as the index rises.
  const update_time = 1.8e9 - index * 3600
  return { txn_id: ENTRIES - index, title: `Entry ${index}`, before_point, after_point, status: 2, update_time }
}

/** The points page, whose first answer holds the whole ledger. */
async function* scrolls(app: App) {
  const page = await greeted(await app.browser.newPage({ viewport: { width: 390, height: 844 } }))
  const txns = Array.from({ length: ENTRIES }, (_, index) => entryOf(index))
  await page.route('**/user/get_point_txn?*', (route) => route.fulfill({ json: { result: 'success', data: { txns } } }))
  await page.goto(`${app.url}/account?route=my_points`)
  await page.getByTestId('points').getByText('Entry 0', { exact: true }).waitFor({ state: 'attached' })
  yield* scrollAgainstBoxes(app, page, 'points')
}

export const measurements = {
  [`frames on time in a ledger of ${ENTRIES} entries under its cards, against empty boxes`]: () => on(scrolls),
}
