import type { Page } from '@playwright/test'
import { range } from 'es-toolkit'
import { type App, inFront, open } from './open.ts'

/** How to open each list, and how to make it long. */
const lists: Record<string, { prepare?: (page: Page) => Promise<unknown>; show: (page: Page) => Promise<unknown> }> = {
  signals: {
    prepare: (page) => lengthen(page, 'get_latest_signals', 'latest_signals', { limit: '500' }, 'signal_id'),
    show: (page) => page.getByRole('tab', { name: 'Signal' }).click(),
  },
  // The header of this page collapses during the scroll.
  transactions: {
    prepare: (page) => lengthen(page, 'get_transactions_by_token', 'transactions', { item_per_page: '100' }, 'txn_hash'),
    show: (page) => page.evaluate(() => simulator.navigate('TOKEN_PAGE', { name: 'ETH', route: 'view_transaction' })),
  },
  points: { show: (page) => page.evaluate(() => simulator.navigate('MY_POINTS')) },
  wallet: {
    async show(page) {
      await page.getByRole('tab', { name: 'Wallet' }).click()
      await page.getByRole('tab', { name: 'History' }).click()
    },
  },
}

/** Makes the sandbox's answers as long as the list of a user who has scrolled for hours, by repeating their records. */
const lengthen = (page: Page, path: string, field: string, count: Record<string, string>, id: string) =>
  page.route(`**/onchain/${path}?*`, async (route) => {
    const address = new URL(route.request().url())
    for (const [name, value] of Object.entries(count)) address.searchParams.set(name, value)
    const answer = await (await route.fetch({ url: address.href })).json()
    const sent = answer.data[field]
    answer.data[field] = range(Number(Object.values(count)[0])).map((index) => ({
      ...sent[index % sent.length],
      [id]: `0x${index}`,
    }))
    await route.fulfill({ json: answer })
  })

const SCROLL_MS = 1500 // From the first row to the last, as fast as a user can scroll.

/**
 * Scrolls the list, and a layer of plain boxes above it, in turns of a quarter of a second. So both suffer equally from other
 * programs on the machine. Resolves with the number of frames of the boxes per frame of the list.
 */
const scroll = (page: Page, list: string) =>
  inFront(page, list).evaluate(async (rows, durationMs) => {
    const boxes = document.body.appendChild(document.createElement('div'))
    boxes.style.cssText = 'position: fixed; inset: 0; overflow: auto; background: white; visibility: hidden'
    boxes.innerHTML = '<div style="height: 200px; margin: 16px; background: silver"></div>'.repeat(1000)
    const frame = () => new Promise(requestAnimationFrame)
    const frames = { rows: 0, boxes: 0 }
    for (let turn = 0; turn < durationMs / 250; turn++) {
      for (const [name, element] of Object.entries({ rows, boxes })) {
        boxes.style.visibility = name === 'boxes' ? 'visible' : 'hidden'
        const start = await frame()
        for (let now = start; now < start + 250; now = await frame()) {
          const share = (turn * 250 + now - start) / durationMs
          element.scrollTop = (element.scrollHeight - element.clientHeight) * share
          frames[name as keyof typeof frames]++
        }
      }
    }
    boxes.remove()
    return frames.boxes / frames.rows
  }, SCROLL_MS)

export const rounds = 5

/** Measures how smoothly long lists scroll. */
export async function* measure(app: App) {
  const opened: ({ name: string } & Awaited<ReturnType<typeof open>>)[] = []
  for (const [name, { prepare, show }] of Object.entries(lists)) {
    const phone = await open(app, { prepare })
    await show(phone.page)
    await inFront(phone.page, name).waitFor()
    await phone.rest()
    opened.push({ name, ...phone })
  }
  for (;;) {
    const figures: Record<string, number> = {}
    for (const { name, page, workMs } of opened) {
      await page.bringToFront()
      const before = await workMs()
      figures[`frames of plain boxes for each frame of ${name}`] = await scroll(page, name)
      figures[`processor time for scrolling ${name}, ms`] = (await workMs()) - before
    }
    yield figures
  }
}
