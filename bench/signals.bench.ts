import { watchCounts } from './counts.ts'
import { type App, open, timeOfPress } from './open.ts'

async function openFeed(app: App, options: Parameters<typeof open>[1]) {
  const phone = await open(app, options)
  await phone.page.getByRole('tab', { name: 'Signal' }).click()
  await phone.page.getByTestId('signals').first().getByRole('article').first().waitFor()
  await phone.rest()
  /** Each time one that was not opened before. */
  async function openSignal(index: number) {
    const card = phone.page.getByTestId('signals').first().getByRole('article').nth(index)
    await card.scrollIntoViewIfNeeded()
    const shownMs = await timeOfPress(phone.page, () => card.getByRole('heading').click(), '[data-testid=signal-text]')
    await phone.rest()
    return shownMs
  }
  return { ...phone, openSignal }
}

async function count(app: App) {
  const { page, openSignal, close } = await openFeed(app, { prepare: watchCounts })
  const before = await page.evaluate(() => ({ ...counts }))
  await openSignal(0)
  const after = await page.evaluate(() => ({ ...counts }))
  await close()
  return {
    'components drawn': after.components - before.components,
    'elements measured': after.measured - before.measured,
  }
}

export const rounds = 5

/** From the press on a signal to its text, on a slowed processor. */
export async function* measure(app: App) {
  const { page, openSignal } = await openFeed(app, { isSlowed: true })
  for (let round = 0; ; round++) {
    const shownMs = await openSignal(round)
    yield { ...(round ? {} : await count(app)), 'time to its text, ms': shownMs }
    await page.goBack()
  }
}
