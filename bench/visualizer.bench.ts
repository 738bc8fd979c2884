/*
 * Keeps a large graph open whose answer never changes, and compares the page's work over two
 * polling intervals with that of an idle page over the same time. The graph's details come from a
 * route that answers each poll with one prepared object and counts the polls. Both pages stay open
 * for all rounds, and each is brought to the front for its turn.
 */
import type { Page } from '@playwright/test'
import { OnchainGraphStatus } from '@/config/domain'
import type { GraphDetail, GraphTransfer } from '@/data/graph/records'
import { greeted } from '../tests/greeted.ts'
import { type App, on } from './browser.ts'

const NODES = 2000
const TRANSFERS = 20_000
const POLL_MS = 5000
/**
 * Pads the decimal index to 40 digits, so each index gives a distinct string with the length of an
 * address.
 */
const address = (index: number) => `0x${String(index).padStart(40, '0')}`

/** A graph that is still being built, and says the same again and again. */
function largeGraph(small: GraphDetail): GraphDetail {
  // Builds a tree in which each node but the first has one edge to its parent, and a parent has up
  // to 12 children. Indexes 0 to 11 link nodes 1 to 12 to node 0, and index 12 links node 13 to
  // node 1.
  const edge_list = Array.from({ length: NODES - 1 }, (_, index) => {
    const [from_address, to_address] = [address(index + 1), address(Math.floor(index / 12))]
    // 20,000 / 2,000 gives 10 transfers for each edge. With 1,999 edges that makes 19,990 in all.
    const txns = Array.from({ length: Math.round(TRANSFERS / NODES) }, (__, place): GraphTransfer => ({
      txn_hash: `0x${index}-${place}`,
      chain_id: 1,
      txn_ts: small.update_time - index * 60 - place,
      from_address,
      to_address,
      amount: place + 1,
      amount_usd: 3000 * (place + 1),
    }))
    return { from_address, to_address, tokens: { ETH: { txns } } }
  })
  const vertex = { status: 'completed', name: '', logo: '', address_type: '', balances: { ETH: { 1: 1 } } } as const
  const vertex_dict = Object.fromEntries(Array.from({ length: NODES }, (_, index) => [address(index), vertex]))
  const { PENDING: status } = OnchainGraphStatus
  return { ...small, status, notes: ['Reading'], address_list: [address(0)], token_list: ['ETH'], edge_list, vertex_dict }
}

async function openGraph({ browser, url }: App) {
  const page = await greeted(await browser.newPage({ viewport: { width: 390, height: 844 } }))
  // The sandbox's own graph serves as the template for the fields that are not replaced.
  const { data } = await (await fetch(`${url}/api/graph/get_details?graph_id=42`)).json()
  const json = { result: 'success', data: largeGraph(data) }
  let polls = 0
  // Set before the page opens, so that the page never sees the small graph.
  await page.route('**/graph/get_details?*', async (route) => {
    polls++
    await route.fulfill({ json })
  })
  await page.goto(`${url}/en/visualizer?id=42`)
  await page.getByRole('status').waitFor()
  await page.waitForTimeout(2 * POLL_MS) // It is laid out.
  // A function rather than the number, because the count goes on rising after the return.
  return { page, polls: () => polls }
}

/** Tells how long the page has worked since, in seconds. Each session counts for itself. */
async function watchWork(page: Page) {
  const session = await page.context().newCDPSession(page)
  await session.send('Performance.enable')
  return async () => {
    const { metrics } = await session.send('Performance.getMetrics')
    // The session ends with the reading, so the returned function can be called only once.
    await session.detach()
    return metrics.find(({ name }) => name === 'TaskDuration')!.value
  }
}
async function workWithin(page: Page, durationMs: number) {
  // Browsers may slow down a page in the background, which would make its work look smaller.
  await page.bringToFront()
  const workSince = await watchWork(page)
  await page.waitForTimeout(durationMs)
  return workSince()
}

async function* polls(app: App) {
  const { browser, url } = app
  const { page, polls: count } = await openGraph(app)
  const idle = await greeted(await browser.newPage({ viewport: { width: 390, height: 844 } }))
  await idle.goto(url)
  await idle.getByRole('tab').first().waitFor()
  await idle.evaluate(() => simulator.navigate('ABOUT'))
  await idle.waitForTimeout(POLL_MS)
  for (let round = 0; round < 5; round++) {
    const before = count()
    const work = await workWithin(page, 2 * POLL_MS)
    // Without a poll in this span the figure would describe a page at rest, so the run stops
    // instead.
    if (count() === before) throw new Error('Nobody asked for the graph.')
    // With 0.6 s of work for the graph and 0.2 s for the idle page, this yields 3.
    yield work / (await workWithin(idle, 2 * POLL_MS))
  }
}

export const measurements = {
  [`work while a graph of ${NODES} nodes and ${TRANSFERS} transfers is watched without news, against an idle page`]: () =>
    on(polls),
}
