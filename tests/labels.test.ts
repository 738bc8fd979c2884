import type { Page } from '@playwright/test'
import { traders } from '../sandbox/world/people'
import { openApp } from './phone'
import { expect, test } from './test'

const SEARCH = 'onchain/get_suggested_targets'
const { address } = traders[0]!
const open = (page: Page, route: string, params = {}) =>
  page.evaluate(([to, params]) => simulator.navigate(to, params), [route, params] as const)
const button = (page: Page, name: string | RegExp, exact = true) =>
  page.getByRole('button', { name, exact }).filter({ visible: true }).last()
const fieldOf = (page: Page, name: string) => page.getByRole('textbox', { name }).filter({ visible: true }).last()

test('a search only shows results for its current text', async ({ page, steer }) => {
  await openApp(page)
  await button(page, /^Search for tokens/).click()
  const field = page.getByRole('searchbox').filter({ visible: true }).last()
  await field.pressSequentially('eth')
  await expect(button(page, /^ETH/)).toBeVisible()
  const asked = await steer(`GET requests?path=${SEARCH}`)
  expect(asked.map(({ params }: { params: object }) => params)).toEqual([expect.objectContaining({ target: 'eth' })])

  await steer('POST rules', { path: SEARCH, status: 503 })
  await field.fill('btc')
  await expect(button(page, 'Try again')).toBeVisible()
  await expect(page.getByRole('button', { name: /^ETH \$/ }).filter({ visible: true })).toHaveCount(0)
  await expect(page.getByText('There are no matches')).toHaveCount(0)
  await steer('DELETE rules')
  await expect(button(page, /^BTC/)).toBeVisible({ timeout: 30_000 })

  const match = { category: 'Token', name: 'NEW', price: 0 } // A new token without a price or an address.
  await steer('POST rules', { path: SEARCH, body: { result: 'success', data: { matched_list: [match] } } })
  await field.fill('new')
  await expect(page.getByText('1 address').filter({ visible: true })).toHaveCount(0)
  await button(page, 'NEW').click()
  await expect.poll(() => page.url()).toContain('NEW')
})

test('a label can be created, renamed and removed', async ({ page, steer }) => {
  await openApp(page)
  const create = async (name: string, address: string) => {
    await button(page, 'Create label').click()
    await fieldOf(page, 'Label name').fill(name)
    await fieldOf(page, 'Address').fill(address)
  }
  await open(page, 'LABEL_ENTITY')
  await create('Neighbour', `0x${'12'.repeat(20)}`)
  await button(page, 'Create').click()
  await expect(button(page, /^Neighbour/)).toBeVisible()
  await create('My whale', address)
  await expect(page.getByRole('alert')).toContainText('do you want to override it?')
  await button(page, 'Create').click()
  await expect(button(page, /^My whale/)).toBeVisible()

  // The form refuses the name of another label, but not the label's own.
  await button(page, 'Edit: My whale').click()
  await fieldOf(page, 'Label name').fill('Neighbour')
  await expect(page.getByText('This name already exists')).toBeVisible()
  await expect(button(page, 'Edit')).toBeDisabled()
  await fieldOf(page, 'Label name').fill('My whale')
  await expect(page.getByText('This name already exists')).toHaveCount(0)
  await expect(button(page, 'Edit')).toBeEnabled()
  await steer('POST rules', { path: 'label/check_valid_label_name', delay: 2000, times: 1 })
  await fieldOf(page, 'Label name').fill('Old whale')
  await expect(button(page, 'Edit')).toBeDisabled() // While the service checks the name.
  await button(page, 'Edit').click()

  // The page of the address shows the new name.
  await button(page, /^Old whale/).click()
  await expect(page.getByRole('heading', { name: 'Old whale' }).filter({ visible: true }).last()).toBeVisible()
  await open(page, 'LABEL_ENTITY')
  await button(page, 'Edit: Old whale').click()
  await steer('POST rules', { path: 'label/delete_private_label', status: 503 })
  await button(page, 'Remove').click()
  await expect(page.getByText('Something went wrong!')).toBeVisible()
  await steer('DELETE rules')
  await button(page, 'Remove').click()
  await expect(button(page, 'Create label')).toBeVisible()
  await expect(page.getByRole('button', { name: /^Old whale/ })).toHaveCount(0)
})

test('saving a label only changes the one on the screen, even after links to other labels', async ({ page, steer }) => {
  const stranger = `0x${'34'.repeat(20)}`
  const mine = { label_id: 5, name: 'Mine', address: `0x${'12'.repeat(20)}`, icon: 'color_#F5222D', label_type: 1 }
  const body = { result: 'success', data: { items: [mine], total_item: 1 } }
  await steer('POST rules', { path: 'label/get_private_labels', body })
  const openLink = (path: string) => page.evaluate((link) => simulator.openLink(link), `vantorel://${path}`)
  await openApp(page)
  await open(page, 'LABEL_ENTITY')
  await button(page, 'Edit: Mine').click()
  await fieldOf(page, 'Label name').fill('Mine, and more')

  await openLink(`profile/${stranger}`)
  await button(page, 'Create label').click()
  await expect(fieldOf(page, 'Address')).toHaveValue(stranger)
  await fieldOf(page, 'Label name').fill('Stranger')
  await button(page, 'Create').click()
  await expect(page.getByText('Stranger').last()).toBeAttached()
  const saved = await steer('GET requests?path=label/set_private_label')
  expect(saved.map(({ params }: { params: object }) => params)).toEqual([
    { name: 'Stranger', address: stranger, icon: 'color_#000000' },
  ])

  // The id in a link decides which label is edited. Its name only counts if the user has no label with this id.
  await openLink('labels?route=create_label&label_id=5&name=Harmless')
  await expect(fieldOf(page, 'Label name')).toHaveValue('Mine')
  await openLink('labels?route=create_label&label_id=7&name=Harmless')
  await expect(fieldOf(page, 'Label name')).toHaveValue('Harmless')
  await expect(button(page, 'Remove')).toHaveCount(0)
})

test('each new form looks up the label of its address again, since it may have changed', async ({ page, steer }) => {
  await openApp(page)
  const lookedUp = async () => (await steer('GET requests?path=label/get_label_by_address')).length
  const fill = async () => {
    await open(page, 'CREATE_LABEL')
    await fieldOf(page, 'Label name').fill('Newcomer')
    await fieldOf(page, 'Address').fill(`0x${'12'.repeat(20)}`)
  }
  await steer('POST rules', { path: 'label/get_label_by_address', status: 503 })
  await fill()
  await expect(page.getByRole('alert')).toHaveText('Something went wrong!')
  await expect(button(page, 'Create')).toBeDisabled()
  const refused = await lookedUp()
  await button(page, 'Try again').click()
  await expect.poll(lookedUp).toBeGreaterThan(refused)
  await steer('DELETE rules')
  await expect(button(page, 'Create')).toBeEnabled() // The form also tries again by itself.
  await button(page, 'Close').click()
  const label = { label_id: 1, name: 'My whale', address: `0x${'12'.repeat(20)}`, label_type: 1 }
  const body = { result: 'success', data: { label_wallets: [label] } }
  await steer('POST rules', { path: 'label/get_label_by_address', delay: 1500, body })
  const before = await lookedUp()
  await fill()
  await expect.poll(lookedUp).toBe(before + 1)
  await expect(button(page, 'Create')).toBeDisabled()
  await expect(page.getByRole('alert')).toContainText('My whale')
  await expect(button(page, 'Create')).toBeEnabled()
})

test('an entity can be created from an existing and a new label', async ({ page }) => {
  await openApp(page)
  await open(page, 'ENTITIES')
  await button(page, 'Create entity').click()
  await fieldOf(page, 'Entity name').fill('Rivals')
  await button(page, 'Add label').click()
  const sheet = page.getByRole('dialog')
  const label = (name: string) => sheet.getByRole('checkbox', { name, exact: true })
  await sheet.getByRole('radio', { name: 'Vantorel labels' }).click()
  await label('Binance 1').click()
  await sheet.getByRole('searchbox').fill('Newcomer')
  await expect(sheet).toContainText('No label found')
  await button(page, 'New label').click()
  await expect(fieldOf(page, 'Label name')).toHaveValue('Newcomer')
  await fieldOf(page, 'Address').fill(`0x${'12'.repeat(20)}`)
  await button(page, 'Next').click()
  await expect(label('Newcomer')).toBeChecked()

  // Checked labels are only added with "Done", but stay checked until then.
  await page.keyboard.press('Escape')
  await expect(sheet).toHaveCount(0)
  await expect(button(page, 'Create')).toBeDisabled()
  await button(page, 'Add label').click()
  await expect(label('Newcomer')).toBeChecked()
  await button(page, 'Done').click()
  await expect(page.getByRole('button', { name: /^Remove: / }).filter({ visible: true })).toHaveCount(2)
  await button(page, 'Create').click()
  await button(page, /^Rivals/).click()
  await expect(page.getByRole('heading', { name: 'Rivals' }).filter({ visible: true }).last()).toBeVisible()
  await expect(page.getByText('2 addresses').filter({ visible: true }).last()).toBeVisible()
})

test('an address without a label can be opened, and an invalid one is refused', async ({ page, steer }) => {
  await openApp(page)
  const field = page.getByRole('searchbox').filter({ visible: true }).last()
  const address = `0x${'12'.repeat(20)}`
  const openIt = async () => {
    await field.fill(address)
    await button(page, `Address: ${address}`).click()
    await expect.poll(() => page.url()).toContain(address)
  }
  await open(page, 'SEARCH_ALL')
  await openIt()
  await steer('POST rules', { path: SEARCH, body: { result: 'success', data: { matched_list: [] } } })
  await open(page, 'SCAN_WALLET')
  await field.fill('0x1212')
  await button(page, 'Address: 0x1212').click()
  await expect(page.getByText('Invalid address')).toBeAttached()
  await openIt()
})
