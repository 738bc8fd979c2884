import { expect, test } from './test'

test('the kit follows the theme of the system while the app is open', async ({ page }) => {
  await page.emulateMedia({ colorScheme: 'light' })
  await page.goto('/gallery#Spinner')
  const heading = page.getByRole('heading', { name: 'Spinner' })
  const icon = page.getByRole('progressbar', { name: 'Loading' }).first().locator('svg')
  await expect(heading).toHaveCSS('color', 'rgb(19, 20, 22)')
  await expect(icon).toHaveCSS('fill', 'rgb(19, 20, 22)')
  await page.emulateMedia({ colorScheme: 'dark' })
  await expect(heading).toHaveCSS('color', 'rgb(255, 255, 255)')
  await expect(icon).toHaveCSS('fill', 'rgb(255, 255, 255)')
  await page.getByRole('radio', { name: 'Light' }).click()
  await expect(heading).toHaveCSS('color', 'rgb(19, 20, 22)')
})

test('only amounts have digits of equal width', async ({ page }) => {
  await page.goto('/gallery#Text')
  await expect(page.getByText('$1,234').first()).toHaveCSS('font-variant-numeric', 'tabular-nums')
  await expect(page.getByText('24-hour on-chain moves')).toHaveCSS('font-variant-numeric', 'normal')
})

test('text fields drop characters that do not belong there, and clear an error when the user types', async ({ page }) => {
  await page.goto('/gallery#TextInput')
  const name = page.getByRole('textbox', { name: 'Label' })
  await name.fill('  Cold wallet ')
  await expect(name).toHaveValue('Cold wallet ')

  const amount = page.getByRole('textbox', { name: 'Amount' })
  await amount.fill('-1,234.5')
  await expect(amount).toHaveValue('1,234.5')

  const error = page.getByRole('alert')
  await expect(error).toHaveText('Recipient address is invalid')
  await page.getByRole('textbox', { name: 'Address' }).press('End')
  await page.keyboard.type('0')
  await expect(error).toBeHidden()

  const phrase = page.getByRole('textbox', { name: 'Private key' })
  await expect(phrase).toHaveAttribute('type', 'password')
  await page.getByRole('button', { name: 'Show text' }).click()
  await expect(phrase).not.toHaveAttribute('type', 'password')
  await page.getByRole('button', { name: 'Hide text' }).click()
  await expect(phrase).toHaveAttribute('type', 'password')
})

test('a touch right next to a small button still presses it', async ({ page }) => {
  await page.goto('/gallery#TextInput')
  const eye = await page.getByRole('button', { name: 'Show text' }).boundingBox()
  await page.mouse.click(eye!.x - 8, eye!.y + eye!.height + 8)
  await expect(page.getByRole('button', { name: 'Hide text' })).toBeVisible()
})

test('a screen reader has a name for every control of the kit, in every language', async ({ page }) => {
  await page.goto('/gallery')
  for (const language of ['en', 'ru', 'ja']) {
    await page.getByRole('radio', { name: language, exact: true }).click()
    const controls = (await page.locator('body').ariaSnapshot()).match(
      /- (button|link|radio|checkbox|textbox|searchbox|progressbar).*/g,
    )
    expect(controls!.length).toBeGreaterThan(40)
    expect(controls!.filter((control) => !control.includes('"'))).toEqual([])
  }
})
