import type { Page } from '@playwright/test'
import { openApp } from './phone'
import { expect, test } from './test'

const NEWS = 'notification/update_notification_settings'
const TOGGLE = 'onchain/toggle_onchain_alert_method'
const ADD = 'onchain/add_onchain_alert_method'
const refused = { result: 'error_server', data: {} }

const control = (page: Page, name: string) => page.getByRole('switch', { name, exact: true })
async function openSettings(page: Page) {
  await openApp(page)
  await page.evaluate(() => simulator.navigate('NotificationSetting', {}))
}
/** The user switches to another app and back. */
const leaveAndReturn = (page: Page) =>
  page.evaluate(() => {
    simulator.set({ active: false })
    simulator.set({ active: true })
  })

test('a switch only changes its own setting, and shows what the service has stored', async ({ page, steer }) => {
  const sent = async () =>
    (await steer(`GET requests?path=${NEWS}`)).map(({ params }: { params: Record<string, string> }) => [
      params.new_token_notif_flag,
      params.new_feature_notif_flag,
    ])
  const [tokens, features] = [control(page, 'New tokens listing'), control(page, 'New features')]
  await openSettings(page)
  await tokens.click()
  await expect(tokens).not.toBeChecked()
  await expect.poll(sent).toEqual([['2', '1']])

  // Right after a start, the page shows the saved settings until the service has answered.
  await steer('POST rules', { path: 'notification/get_notification_system_settings', delay: 2000 })
  await openSettings(page)
  await expect(features).toBeDisabled()
  await expect(features).toBeChecked()
  await expect(tokens).not.toBeChecked()
  await features.click()
  await expect.poll(sent).toEqual([
    ['2', '1'],
    ['2', '2'],
  ])
  await page.evaluate(() => {
    for (const control of document.querySelectorAll<HTMLElement>('[role=switch]:not([aria-disabled=true])')) {
      if (control.ariaLabel!.startsWith('New ')) control.click()
    }
  })
  await expect.poll(async () => (await sent()).slice(2)).toEqual([['1', '1']])

  await steer('POST rules', { path: NEWS, body: refused })
  await features.click()
  await expect(features).not.toBeChecked()
  await expect(features).toBeChecked()
  expect(await sent()).toHaveLength(4)
})

test('alerts by Telegram and by e-mail are on once the user has confirmed them there', async ({ page, steer }) => {
  await openSettings(page)
  const [telegram, mail] = [control(page, 'Telegram'), control(page, 'Email')]
  await expect(telegram).toBeDisabled()
  const [bot] = await Promise.all([page.waitForEvent('popup'), page.getByRole('button', { name: 'Active Now' }).click()])
  await bot.getByRole('button').click()
  await expect(bot.getByText('Linked.')).toBeVisible()
  await bot.close()
  await leaveAndReturn(page)
  await expect(telegram).toBeChecked()
  await expect(page.getByText('Activated')).toBeVisible()

  const addEmail = async (address: string) => {
    await page.getByRole('button', { name: /^(add|change) email$/i }).click()
    await page.getByRole('textbox').fill(address)
    await page.getByRole('button', { name: 'Save' }).click()
    await expect(page.getByRole('dialog')).toHaveCount(0)
  }
  await steer('POST rules', { path: ADD, times: 1, body: refused })
  await addEmail('ann@mail.example')
  await expect(page.getByText("Haven't updated email yet")).toBeVisible()
  await addEmail('ann@mail.example')
  await expect(page.getByText('ann@mail.example')).toBeVisible()
  await expect(mail).toBeDisabled()
  const { mails } = await steer('GET world')
  const code: string = mails.at(-1).code
  await page.request.post('/api/general/confirm_email_code', { form: { code } })
  await leaveAndReturn(page)
  await expect(mail).toBeChecked()

  // If the service refuses a new address, the old one stays, and stays switched on.
  await steer('POST rules', { path: ADD, times: 1, body: refused })
  await addEmail('bob@mail.example')
  await expect(page.getByText('ann@mail.example')).toBeVisible()
  await expect(mail).toBeChecked()

  for (const method of [telegram, mail]) {
    for (const isOn of [false, true]) {
      const before = (await steer(`GET requests?path=${TOGGLE}`)).length
      await method.click()
      await expect.poll(async () => (await steer(`GET requests?path=${TOGGLE}`)).length).toBe(before + 1)
      await expect(method).toBeChecked({ checked: isOn })
    }
    await steer('POST rules', { path: TOGGLE, times: 1, body: refused })
    await method.click()
    await expect(method).not.toBeChecked()
    await expect(method).toBeChecked()
  }
})

test('a double press sends one request, and two messages within a second are both shown', async ({ page, steer }) => {
  const methods = { 1: { status: 2, toggle: 0 }, 2: { status: 0 }, 3: { status: 1, value: 'ann@mail.example' } }
  const down = ['onchain/get_onchain_alert_methods', 'notification/get_notification_system_settings']
  for (const path of down) await steer('POST rules', { path, status: 503 })
  await openSettings(page)
  await expect(page.getByText('Something went wrong!').filter({ visible: true })).toHaveCount(2)
  // The app repeats failed requests by itself, so each rule is replaced in one step. The second one changes nothing.
  await steer('POST rules', { path: down[0], body: { result: 'success', data: { methods } } })
  await steer('POST rules', { path: down[1] })
  await page.evaluate(() => {
    simulator.navigate('Main')
    simulator.navigate('NotificationSetting', {})
  })

  await steer('POST rules', { path: 'user/trigger_email_verification', delay: 300, body: { result: 'success' } })
  await steer('POST rules', { path: ADD, delay: 700, body: refused })
  const messages = await page.evaluateHandle(() => {
    const texts: string[] = []
    const look = () => {
      const text = document.querySelector('[role=status]:not([aria-hidden=true])')?.textContent
      if (text && text !== texts.at(-1)) texts.push(text)
    }
    new MutationObserver(look).observe(document.body, { subtree: true, childList: true, characterData: true, attributes: true })
    return texts
  })
  await page.getByRole('button', { name: 'Verify' }).dblclick()
  await page.getByRole('button', { name: 'Active Now' }).dblclick()
  await expect.poll(() => messages.jsonValue()).toEqual([expect.stringContaining('email'), expect.stringContaining('wrong')])
  expect(await steer('GET requests?path=user/trigger_email_verification')).toHaveLength(1)
  expect(await steer(`GET requests?path=${ADD}`)).toHaveLength(1)
})
