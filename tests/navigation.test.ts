import { expect, test } from './test'

test('a page is opened once, address and signal pages once for each of theirs', async ({ page, steer }) => {
  await steer('POST rules', { path: 'auth/gen_access_token', delay: 5000 }) // Also while the first wallet is being made.
  await page.goto('/')
  const go = (...given: [string, object?]) => page.evaluate(([route, params]) => simulator.navigate(route, params), given)
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible()

  for (const address of ['0xa', '0xb', '0xa']) await go('ADDRESS_PAGE', { address })
  await expect(page).toHaveURL(/profile\/0xa$/)
  await page.goBack()
  await expect(page).toHaveURL(/feed$/)

  await go('TOKEN_PAGE', { name: 'X' })
  await go('MY_POINTS')
  await go('TOKEN_PAGE', { name: 'Y' })
  await expect(page).toHaveURL(/token\/Y$/)
  await page.goBack()
  await expect(page).toHaveURL(/feed$/)
})
