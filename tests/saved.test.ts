import { expect, test } from './test'

const stored = () => Object.entries(localStorage) as [string, string][]

test.describe('on a phone that holds data', () => {
  test.use({ isNewUser: true })
  test('a cut saved state is told and kept', async ({ page }) => {
    const cut = '{"theme":{"theme":"dark","isSystem":false},"engine":{"backgr'
    await page.addInitScript((text) => void (localStorage['fast:redux-state'] ??= text), cut)
    await page.goto('/')
    await expect(page.getByText('could not be read')).toBeVisible()
    const copies = (await page.evaluate(stored)).filter(([key]) => key.includes('damaged'))
    expect(copies.map(([, text]) => text)).toEqual([cut])
    await page.getByRole('button', { name: 'OK' }).click()
    await expect(page.getByText('could not be read')).toBeHidden()
  })

  test('a failed move from an earlier version offers another try, and makes nothing new', async ({ page }) => {
    await page.addInitScript(() => {
      if (!localStorage.length) localStorage.setItem('older:persist:root', '{"wallet":"{broken"}')
    })
    await page.goto('/')
    await expect(page.getByText('could not be taken over')).toBeVisible()
    const kept = (await page.evaluate(stored)).filter(([key]) => /^(fast|older):/.test(key))
    expect(kept).toEqual([['older:persist:root', '{"wallet":"{broken"}']])
    const older = { theme: '{"theme":"dark"}', onboarding: '{"isFirstTime":false}' }
    await page.evaluate((text) => localStorage.setItem('older:persist:root', text), JSON.stringify(older))
    await page.getByRole('button', { name: 'Try again' }).click()
    await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible()
    await expect.poll(() => page.evaluate(() => JSON.parse(localStorage['fast:redux-state']).theme)).toEqual({ theme: 'dark' })
    await expect.poll(() => page.evaluate(() => localStorage['older:persist:root'])).toBeUndefined()
  })
})
