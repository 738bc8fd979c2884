import { expect, test } from './test'

test('what alerts find reaches the Feed while one looks at it, and the watched tokens stay listed', async ({ page, steer }) => {
  const FINDS = 'onchain/get_onchain_alert_data_list'
  const ALERTS = 'onchain/get_onchain_alert_list'
  const asked = async (path: string): Promise<{ params: Record<string, string> }[]> => steer(`GET requests?path=${path}`)
  await page.clock.install()
  await page.goto('/')
  const badge = page.getByRole('button', { name: /^Alerts: / })
  await expect(badge).toHaveText(/\d/)

  const txn_data = { txn_hash: '0x1', chain_id: 1, txn_type: 'Transfer', from_name: 'Wallet of this test', to_name: 'Cold Store' }
  const alert = { alert_id: 1, alert_type: 1, alert_target: 'ETH' }
  const items = [{ ...alert, alert_data_id: 1, read: false, txn_data }]
  await steer('POST rules', { path: FINDS, body: { result: 'success', data: { items } } })
  await page.clock.runFor(60_000)
  await expect(page.getByText('Wallet of this test')).toBeVisible()
  await expect(badge).toHaveText('1')

  await page.evaluate(() => simulator.navigate('TOKEN_MONITOR', {}))
  await expect.poll(async () => (await asked(ALERTS)).at(-1)?.params.alert_type).toBe('1')
  await page.getByRole('tab', { name: 'Following' }).click()
  const followed = page.getByRole('article').filter({ visible: true })
  await expect(followed).not.toHaveCount(0)
  const tokens = await followed.allTextContents()
  const before = (await asked(FINDS)).length
  await page.clock.runFor(60_000)
  await expect.poll(async () => (await asked(FINDS)).length).toBeGreaterThan(before)
  expect((await asked(ALERTS)).at(-1)?.params).not.toHaveProperty('alert_type')
  expect(await followed.allTextContents()).toEqual(tokens)
})

test('a card shows what was sold before what was bought for it', async ({ page, steer }) => {
  const swap = { txn_hash: '0x1', chain_id: 1, txn_type: 'Swap', address: '0x1', name: 'Early Bird', amount_in_usd: 31_200 }
  const tokens = { ETH: { in_amount: 10 }, USDT: { out_amount: 31_200 } }
  await steer('POST rules', {
    path: 'smart_trader/get_latest_smart_money_flow',
    body: { result: 'success', data: { items: [{ ...swap, tokens }], total_net_flow: 31_200 } },
  })
  await page.goto('/')
  await expect(page.getByRole('tab').first()).toBeVisible()
  await page.evaluate(() => simulator.navigate('SMART_MONEY_MOVES'))
  const amounts = page
    .getByRole('article')
    .filter({ hasText: 'Early Bird' })
    .last()
    .getByLabel(/ (ETH|USDT)$/)
  await expect(amounts).toHaveText(['31K', '10'])
})
