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
    await phone.page.goBack()
    await phone.page.getByTestId('signal-text').waitFor({ state: 'hidden' })
    return shownMs
  }
  return { ...phone, openSignal }
}

async function count(app: App) {
  const { page, openSignal, close } = await openFeed(app, { prepare: watchCounts })
  const before = await page.evaluate(() => ({ ...counts }))
  // The feed moves on with the time: of three signals at least two are the same on both sides.
  for (let index = 0; index < 3; index++) await openSignal(index)
  const after = await page.evaluate(() => ({ ...counts }))
  await close()
  return {
    'components drawn for three signals': after.components - before.components,
    'elements measured for three signals': after.measured - before.measured,
  }
}

export const rounds = 5

/** From the press on a signal to its text, on a slowed processor. */
export async function* measure(app: App) {
  const { openSignal } = await openFeed(app, { isSlowed: true })
  for (let round = 0; ; round++) {
    const shownMs = await openSignal(round)
    yield { ...(round ? {} : await count(app)), 'time to the text of a signal, ms': shownMs }
  }
}
