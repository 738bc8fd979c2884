import type { Page } from '@playwright/test'
import { openApp } from './phone'
import { expect, test } from './test'

const NAME_CHECK = 'user/check_valid_nickname'
const open = (page: Page, route: string, params = {}) =>
  page.evaluate(([to, given]) => simulator.navigate(to, given), [route, params] as const)
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true }).last()

test('a nickname is saved only when the service has found it free', async ({ page, steer }) => {
  await openApp(page)
  await open(page, 'EDIT_PROFILE')
  await button(page, 'NicknameSheet').click()
  const sheet = page.getByRole('dialog', { name: 'Edit Username' })
  const field = sheet.getByRole('textbox')
  const save = sheet.getByRole('button', { name: 'Save' })
  const refused = async (name: string, reason: string) => {
    await field.fill(name)
    await save.click()
    await expect(sheet.getByRole('alert')).toHaveText(reason)
    await expect(field).toHaveValue(name)
  }
  await refused('not_this', 'Invalid nickname')
  expect(await steer(`GET requests?path=${NAME_CHECK}`)).toEqual([])
  await steer('POST rules', { path: NAME_CHECK, status: 503 })
  await refused('Nightjar', 'Something went wrong!')
  await steer('POST rules', { path: NAME_CHECK, body: { result: 'success', data: { is_valid: false } }, times: 1 })
  await refused('Nightjar', 'Nickname already exists')
  await steer('DELETE rules')

  // Nothing is typed over what is being checked.
  await steer('POST rules', { path: NAME_CHECK, delay: 1000 })
  await field.fill('Nightjar')
  await save.click()
  await expect(field).not.toBeEditable()
  await expect(page.getByText('Nickname has been updated successfully')).toBeVisible()
  await expect(sheet).toHaveCount(0)
})
