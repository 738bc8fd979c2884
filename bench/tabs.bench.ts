import { type App, open, timeOfPress } from './open.ts'

/** For each tab, the test id of an element that its page has, but not the page's placeholder. */
const pages = { Signal: 'signals', Notification: 'notifications', Wallet: 'wallet', Account: 'account', Home: 'feed' }

export const rounds = 3
export const grain = 17 // The length of a frame in milliseconds, since a page can only appear with the next frame.
export const aims = { 'longest of all, ms': 100 }

/** Measures the time from the press on a tab until its page appears, on a slowed processor. */
export async function* measure(app: App) {
  for (;;) {
    const { page, rest, close } = await open(app, { isSlowed: true })
    const figures: Record<string, number> = {}
    for (const turn of ['first', 'later'])
      for (const [name, content] of Object.entries(pages)) {
        await rest()
        const press = () => page.getByRole('tab', { name }).click()
        figures[`${turn} press on ${name}, ms`] = await timeOfPress(page, press, `[data-testid=${content}]`)
      }
    await close()
    yield { ...figures, 'longest of all, ms': Math.max(...Object.values(figures)) }
  }
}
