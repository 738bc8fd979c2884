import { watchCounts } from './counts.ts'
import { type App, inFront, open, timeOfPress } from './open.ts'

async function openFeed(app: App, options: Parameters<typeof open>[1]) {
  const phone = await open(app, options)
  await phone.page.getByRole('tab', { name: 'Signal' }).click()
  const list = inFront(phone.page, 'signals')
  await list.getByRole('article').first().waitFor()
  await phone.rest()
  /** Each call needs the index of a signal that has not been opened before. */
  async function openSignal(index: number) {
    const card = list.getByRole('article').nth(index)
    // The list only renders cards near the visible ones, so scroll until this one exists.
    for (; !(await card.count()); await phone.rest()) await list.evaluate((rows) => rows.scrollBy(0, 300))
    await card.scrollIntoViewIfNeeded()
    const shownMs = await timeOfPress(phone.page, () => card.getByRole('heading').click(), '[data-testid=signal-text]')
    await phone.rest()
    await phone.page.goBack()
    await phone.page.getByTestId('signal-text').waitFor({ state: 'hidden' })
    return shownMs
  }
  return { ...phone, openSignal }
}

async function count(app: App) {
  const { page, openSignal, close } = await openFeed(app, { prepare: watchCounts })
  const before = await page.evaluate(() => ({ ...counts }))
  // New signals arrive between the runs of the two builds. With three, at least two are the same in both.
  for (let index = 0; index < 3; index++) await openSignal(index)
  const after = await page.evaluate(() => ({ ...counts }))
  await close()
  return {
    'components drawn for three signals': after.components - before.components,
    'elements measured for three signals': after.measured - before.measured,
  }
}

export const rounds = 5

/** Measures the time from the press on a signal to its text, on a slowed processor. */
export async function* measure(app: App) {
  const { openSignal } = await openFeed(app, { isSlowed: true })
  for (let round = 0; ; round++) {
    const shownMs = await openSignal(round)
    yield { ...(round ? {} : await count(app)), 'time to the text of a signal, ms': shownMs }
  }
}
