// `PHONE=ios npx playwright test pictures.phone` saves pictures of all pages, as that phone lays them out, in test-results/phone.
// THEME=dark and SCREEN=360x800 set the theme and the size of the phone.
import { AppRoute } from '@/config/routes'
import { platform, screen, theme } from './bundle/device'
import { startCamera } from './bundle/draw'
import { save, saved } from './bundle/native'
import { startBundle } from './bundle/start'
import { paramsOfPages } from './everyPage'
import { LONG_PAST, PASSCODE } from './phone'
import { expect, test } from './test'

test.use({ viewport: screen })

test('saves a picture of every page', async ({ page, sandbox }) => {
  test.setTimeout(1_200_000)
  save({ onboarding: { isFirstTime: false }, theme: { isSystem: false, theme } })
  const phone = await startBundle(sandbox)
  await expect.poll(saved).toContain('"accessToken":"')
  await phone.own({ passcode: PASSCODE, secretPhrase: LONG_PAST })

  const savePicture = await startCamera(page)
  const params = await paramsOfPages(sandbox)
  for (const route of Object.values<AppRoute>(AppRoute)) {
    phone.navigate('Main')
    phone.navigate(route, params[route])
    await page.waitForTimeout(1500) // By then most pages have their data.
    await savePicture(phone.views.shown(), `test-results/phone/${platform}/${route}.png`)
  }
})
