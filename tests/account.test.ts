import type { Page } from '@playwright/test'
import { openApp } from './phone'
import { expect, test } from './test'

const NAME_CHECK = 'user/check_valid_nickname'
const open = (page: Page, route: string, params = {}) =>
  page.evaluate(([to, params]) => simulator.navigate(to, params), [route, params] as const)
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true }).last()

test('a nickname is saved only after the service has confirmed that it is free', async ({ page, steer }) => {
  await openApp(page)
  await open(page, 'EDIT_PROFILE')
  await button(page, 'Edit').click()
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

  // The field cannot be edited while the service checks the name.
  await steer('POST rules', { path: NAME_CHECK, delay: 1000 })
  await field.fill('Nightjar')
  await save.click()
  await expect(field).not.toBeEditable()
  await expect(page.getByText('Nickname has been updated successfully')).toBeVisible()
  await expect(sheet).toHaveCount(0)
  await page.reload()
  await expect(page.getByText('Nightjar')).toBeVisible()

  // Closing the sheet during the check cancels the change.
  await open(page, 'EDIT_PROFILE')
  await button(page, 'Edit').click()
  await field.fill('Nightingale')
  await save.click()
  await page.keyboard.press('Escape')
  await expect(sheet).toHaveCount(0)
  await page.waitForTimeout(1500)
  const sent = await steer('GET requests?path=user/update_user_info')
  expect(sent.map(({ params }: { params: { nickname?: string } }) => params.nickname)).toEqual(['Nightjar'])
})

test('on a phone with its own photo picker, the user picks the photo there', async ({ page }) => {
  await openApp(page, { photoAccess: 'picker' })
  await open(page, 'SELECT_PHOTO')
  const chooser = page.waitForEvent('filechooser')
  await button(page, 'Select photo').click()
  await (await chooser).setFiles('assets/icon.png')
  await expect(button(page, 'Done')).toBeVisible()
})

const photos = (page: Page) => page.getByRole('button', { name: 'Picture' }).filter({ visible: true })
const comeBack = (page: Page, phone = {}) =>
  page.evaluate((changes) => {
    simulator.set({ active: false, ...changes })
    simulator.set({ active: true })
  }, phone)

test('all photos are shown, each once, as soon as the user allows it', async ({ page }) => {
  await openApp(page, { photos: 0, photoAccess: 'denied' })
  await open(page, 'SELECT_PHOTO')
  await button(page, 'Accept permission.').click()
  await button(page, 'Go to settings').click()
  await expect(page.getByText('No photo found.')).toBeVisible()
  await comeBack(page, { photos: 7 })
  await expect(photos(page)).toHaveCount(7)
  await comeBack(page, { photos: 25 })

  await photos(page).first().click()
  await expect(button(page, 'Done')).toBeVisible()
  await button(page, 'Back').click()
  const seen = new Set<string>()
  await photos(page).first().hover()
  await expect(async () => {
    await page.mouse.wheel(0, 100)
    const sources = await photos(page)
      .locator('img')
      .evaluateAll((all: HTMLImageElement[]) => all.map(({ src }) => src))
    expect(new Set(sources).size).toBe(sources.length)
    for (const source of sources) seen.add(source)
    expect(seen.size).toBe(25)
  }).toPass()
})

test('a new profile picture shows what was in the circle, and replaces the old one only after it is stored', async ({
  page,
  steer,
}) => {
  await openApp(page)
  await open(page, 'EDIT_PROFILE')
  await button(page, 'Select photo').click()
  await photos(page).first().click()
  const photo = page.getByRole('img', { name: 'Picture' }).filter({ visible: true }).last()
  // Drags the photo to its right end, where the sun is in the middle of the right half.
  await expect(async () => {
    await page.mouse.move(300, 420)
    await page.mouse.down()
    await page.mouse.move(100, 420, { steps: 5 })
    await page.mouse.up()
    const { x, width } = (await photo.boundingBox())!
    expect(x + width).toBeCloseTo(345, 0) // The right edge of the circle.
  }).toPass()

  await steer('POST rules', { path: '_pictures', status: 403 })
  await button(page, 'Done').click()
  await expect(page.getByText('Failed to update profile picture')).toBeAttached()
  expect(await steer('GET requests?path=user/update_user_info')).toEqual([])
  await steer('DELETE rules')
  await button(page, 'Done').click()
  await expect(page.getByRole('heading', { name: 'Edit profile' })).toBeVisible()
  await expect(page.getByText('Profile picture has been updated successfully')).toBeAttached()
  const picture = page.locator('img[src*="_pictures"][src$=".png"]').filter({ visible: true }).last()
  const colour = await picture.evaluate(async (shown: HTMLImageElement) => {
    await shown.decode()
    const canvas = document.createElement('canvas').getContext('2d')!
    canvas.drawImage(shown, 0, 0, 300, 300)
    return Array.from(canvas.getImageData(200, 84, 1, 1).data)
  })
  expect(colour).toEqual([255, 243, 196, 255])
  await button(page, 'Back').click()
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible() // The pages of the photo have closed, so "Back" leads home.
})
