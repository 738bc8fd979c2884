import { expect, test } from './test'

const WHALE = '0x28c6c06298d514db089934071355e5743bf21d60'
const FRIEND = '0x52908400098527886e0f7030069857d2e4169ee7'

test('a page is in the history only once, and an address page once for each address', async ({ page, steer }) => {
  await steer('POST rules', { path: 'auth/gen_access_token', delay: 5000 }) // This must also hold during the first sign-in.
  await page.goto('/')
  const go = (...target: [string, object?]) => page.evaluate(([route, params]) => simulator.navigate(route, params), target)
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible()

  for (const address of [WHALE, FRIEND, WHALE]) await go('ADDRESS_PAGE', { address })
  await expect(page).toHaveURL(new RegExp(`profile/${WHALE}$`))
  await page.goBack()
  await expect(page).toHaveURL(/feed$/)

  await go('MY_POINTS')
  await go('TOKEN_PAGE', { name: 'X' })
  await go('MY_POINTS')
  await expect(page).toHaveURL(/my_points$/)
  await page.goBack()
  await expect(page).toHaveURL(/feed$/)
})
