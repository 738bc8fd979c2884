import { expect, test } from './test'

test.use({ isNewUser: true })

const saved = () => JSON.parse(localStorage['fast:redux-state'])

test('a new user sees the greeting once, then the tabs, and gets exactly one wallet', async ({ page, steer }) => {
  await page.goto('/')
  const title = page.getByRole('heading')
  await expect(title).toHaveText('Streamlinedon-chain signals')
  await expect(title).toBeInViewport()
  await expect(page.getByRole('tab')).toHaveCount(0) // The greeting hides the tabs.
  expect((await page.evaluate(saved)).onboarding).toEqual({ isFirstTime: true })

  await page.getByRole('button', { name: 'Next' }).click()
  await expect(title).toHaveText('Personalized & optimizedtransactions alert')
  await page.getByRole('button', { name: 'Back' }).click()
  await expect(title).toHaveText('Streamlinedon-chain signals')
  await page.getByRole('button', { name: 'SKIP' }).click()
  await expect(title).toHaveText('Smart Money Flowand whale tracker')
  await page.getByRole('button', { name: 'Let’s start' }).click()
  await expect(page.getByRole('tab')).toHaveText(['Home', 'Signal', /^Notification\d+$/, 'Wallet', 'Account!'])

  const signIns = () => steer('GET requests?path=auth/gen_access_token')
  await expect.poll(async () => (await signIns()).length).toBe(1)
  const accounts = (await page.evaluate(saved)).wallet.persistedData
  expect(Object.keys(accounts)).toHaveLength(1)
  await page.reload()
  await page.getByRole('tab', { name: 'Wallet' }).click()
  await expect(page).toHaveURL(/wallet$/)
  expect(Object.keys((await page.evaluate(saved)).wallet.persistedData)).toEqual(Object.keys(accounts))
  expect(await signIns()).toHaveLength(1)
})

test('a new user can use the app even if the back end does not answer the sign-in', async ({ page, steer }) => {
  await steer('POST rules', { path: 'auth/gen_access_token', drop: true })
  await page.goto('/')
  await page.getByRole('button', { name: 'SKIP' }).click()
  await page.getByRole('button', { name: 'Let’s start' }).click()
  // The click waits until "Creating a wallet..." no longer covers the page.
  await page.getByRole('tab', { name: 'Signal' }).click()
  await expect(page).toHaveURL(/signals$/)
})

test('if the first wallet cannot be created, the user can try again', async ({ page }) => {
  await page.addInitScript(() => {
    const encrypt = crypto.subtle.encrypt.bind(crypto.subtle)
    crypto.subtle.encrypt = () => Promise.reject(new Error('no memory'))
    Object.assign(globalThis, { mend: () => (crypto.subtle.encrypt = encrypt) })
  })
  await page.goto('/')
  const notice = page.getByRole('dialog').filter({ hasText: 'wallet' })
  await expect(notice).toBeVisible()
  expect((await page.evaluate(saved)).wallet.isAccountInitiated).toBe(false)
  await page.evaluate('void mend()')
  await notice.getByRole('button', { name: 'OK' }).click()
  await expect.poll(async () => (await page.evaluate(saved)).wallet.isAccountInitiated).toBe(true)
})
