import { LONG_PAST, openOwnApp, PASSCODE } from './phone'
import { expect, test } from './test'

const stored = () => Object.entries(localStorage) as [string, string][]

test.describe('on a phone with saved data', () => {
  test.use({ isNewUser: true })
  test('a truncated state is reported, and a copy of it is kept', async ({ page }) => {
    const cut = '{"theme":{"theme":"dark","isSystem":false},"engine":{"backgr'
    await page.addInitScript((text) => void (localStorage['fast:redux-state'] ??= text), cut)
    await page.goto('/')
    await expect(page.getByText('could not be read')).toBeVisible()
    const copies = (await page.evaluate(stored)).filter(([key]) => key.includes('damaged'))
    expect(copies.map(([, text]) => text)).toEqual([cut])
    await page.getByRole('button', { name: 'OK' }).click()
    await expect(page.getByText('could not be read')).toBeHidden()
  })

  test('a failed migration from an earlier version can be tried again, and does not create a new state', async ({ page }) => {
    await page.addInitScript(() => {
      if (!localStorage.length) localStorage.setItem('older:persist:root', '{"wallet":"{broken"}')
    })
    await page.goto('/')
    await expect(page.getByText('could not be taken over')).toBeVisible()
    const kept = (await page.evaluate(stored)).filter(([key]) => /^(fast|older):/.test(key))
    expect(kept).toEqual([['older:persist:root', '{"wallet":"{broken"}']])
    const older = { theme: '{"theme":"dark"}', onboarding: '{"isFirstTime":false}' }
    await page.evaluate((text) => localStorage.setItem('older:persist:root', text), JSON.stringify(older))
    await page.getByRole('button', { name: 'Try again' }).click()
    await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible()
    await expect.poll(() => page.evaluate(() => JSON.parse(localStorage['fast:redux-state']).theme)).toEqual({ theme: 'dark' })
    await expect.poll(() => page.evaluate(() => localStorage['older:persist:root'])).toBeUndefined()
  })
})

test('a saved state without numbers and without the keys of one account still opens everything else', async ({ page }) => {
  await openOwnApp(page, { secretPhrase: LONG_PAST })
  await page.addInitScript(() => {
    const saved = JSON.parse(localStorage['fast:redux-state'])
    const { TavrinKeyringController: keyring } = saved.engine.backgroundState
    if (!keyring.vault[keyring.selectedAccountId]) return // An earlier load has damaged it already.
    keyring.vault[keyring.selectedAccountId] = null
    for (const account of Object.values<any>(saved.wallet.accountData)) account.isBackUp = true // Prevents the backup reminder.
    const damage = (_: string, value: unknown) => {
      if (typeof value === 'number') return undefined
      return Array.isArray(value) ? [null, {}, ...value] : value
    }
    localStorage['fast:redux-state'] = JSON.stringify(saved, damage)
  })
  await page.reload()
  await expect(page.getByRole('heading', { name: 'Verify Account' })).toBeVisible()
  for (const digit of PASSCODE) await page.getByRole('button', { name: digit, exact: true }).click()
  await expect(page.getByRole('dialog', { name: 'An account cannot be opened' })).toContainText('0xf39f')
  await page.getByRole('button', { name: 'OK', exact: true }).click()

  const isWhole = () => expect(page.getByText('Strange creatures')).toHaveCount(0)
  for (const tab of ['Signal', 'Notification', 'Account', 'Wallet', 'Home']) {
    await page.getByRole('tab', { name: tab }).click()
    await expect(page.getByRole('tab', { name: tab })).toHaveAttribute('aria-selected', 'true')
    await isWhole()
  }
  for (const [route, title] of Object.entries({ SEND_TOKEN: 'Send to', Contacts: 'Contacts', ActivityHistory: 'Activity' })) {
    await page.evaluate((name) => simulator.navigate(name), route)
    await expect(page.getByRole('heading', { name: title })).toBeVisible()
    await isWhole()
  }
})
