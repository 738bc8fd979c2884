import { expect, test } from './test'

test('the app shows the chains, also when the back end is gone at the next start', async ({ page, steer }) => {
  await page.goto('/')
  await expect(page.getByText('Solana')).toBeVisible()
  await steer('POST rules', { path: '*', drop: true })
  await page.reload()
  await expect(page.getByText('Solana')).toBeVisible()
})

test('a refused request offers another try', async ({ page, steer }) => {
  await steer('POST rules', { path: 'general/get_global_config', body: { result: 'error_server' } })
  await page.goto('/')
  await expect(page.getByText('Something went wrong!')).toBeVisible()
  await steer('DELETE rules')
  await page.getByRole('button', { name: 'Try again' }).click()
  await expect(page.getByText('Ethereum')).toBeVisible()
  const [first] = await steer('GET requests?path=general/get_global_config')
  expect(first.headers['x-vtr-client-version']).toBe('1')
})
