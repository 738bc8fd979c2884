/*
 * Opens a token's page with a lengthened list of transactions and passes it to the shared
 * scroller, which yields its smoothness relative to plain boxes. The list is real sandbox data,
 * stretched on its way to the page, so the route must exist before the page is opened.
 */
import { greeted } from '../tests/greeted.ts'
import { type App, on } from './browser.ts'
import { scrollAgainstBoxes } from './scroll.ts'

const TRANSACTIONS = 100

/** The page of a token, whose header folds while its transactions are scrolled. */
async function* scrolls(app: App) {
  const page = await greeted(await app.browser.newPage({ viewport: { width: 390, height: 844 } }))
  await page.route('**/onchain/get_transactions_by_token?*', async (route) => {
    const address = new URL(route.request().url())
    address.searchParams.set('item_per_page', String(TRANSACTIONS))
    const answer = await (await route.fetch({ url: address.href })).json()
    const sent = answer.data.transactions
    // If the sandbox sends fewer records than asked for, they repeat: of 30 records, index 31
    // reuses record 1.
    answer.data.transactions = Array.from({ length: TRANSACTIONS }, (_, index) => {
      // The hash is replaced so that repeated records still differ from each other.
      return { ...sent[index % sent.length], txn_hash: `0x${index}` }
    })
    await route.fulfill({ json: answer })
  })
  await page.goto(`${app.url}/token?name=ETH&route=view_transaction`)
  await page.getByTestId('transactions').getByRole('article').first().waitFor()
  yield* scrollAgainstBoxes(app, page, 'transactions')
}

export const measurements = {
  [`frames on time in ${TRANSACTIONS} transactions under a folding header, against empty boxes`]: () => on(scrolls),
}
