import { PASSCODE } from '../tests/phone.ts'
import { type App, open, timeOfPress } from './open.ts'

export const rounds = 3

/** Measures a wallet with twenty accounts and a passcode. */
export async function* measure(app: App) {
  for (;;) {
    const { page, rest, workMs, close } = await open(app)
    const press = (name: string) => page.getByRole('button', { name, exact: true }).click()
    await page.evaluate((passcode) => simulator.own({ passcode }), PASSCODE)
    await rest()
    await page.reload()
    await page.getByRole('tab', { name: 'Wallet' }).click()
    for (const digit of PASSCODE.slice(0, -1)) await press(digit)
    const unlocked = await timeOfPress(page, () => press(PASSCODE.at(-1)!), '[data-testid=wallet]')
    await rest()
    const before = await workMs()
    await page.evaluate(() => simulator.navigate('ADD_ACCOUNT'))
    await press('Create wallet')
    await rest()
    const made = (await workMs()) - before
    await close()
    yield {
      'time from the last digit of the passcode to the open wallet, ms': unlocked,
      'processor time for a new account, ms': made,
    }
  }
}
