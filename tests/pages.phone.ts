// `PHONE=ios npx playwright test pages.phone` (or `android`) runs a phone's bundle in Node, and compares its pages with those in
// the browser. Only this test runs the device services for phones. All others run those for the browser (`.web.ts`).
import { delay } from 'es-toolkit'
import type { AppRoute } from '@/config/routes'
import { platform } from './bundle/device'
import { learnKerning } from './bundle/measure'
import { missingOn } from './bundle/missing'
import { opened, saved } from './bundle/native'
import { startBundle } from './bundle/start'
import { everyPage, paramsOfPages } from './everyPage'
import { LONG_PAST, openOwnApp, PASSCODE } from './phone'
import { expect, test } from './test'

/** Differences between phone and browser that are intended. */
const intended: Partial<Record<AppRoute, RegExp>> = {
  SELECT_PHOTO: /^picture/, // This phone has no photos.
  CROP_PHOTO: /^picture/,
  IMAGE_DETAIL: /^picture|^no text/,
  REFERRAL: /^http:/, // In the browser, links to the app contain the sandbox's address.
  SIGNAL_DETAIL: /^.{100}/, // iPhones show the article in a web view.
  Setting: /^TouchID/,
  PASSCODE_N_BIOMETRICS: /^TouchID/,
  API_INTEGRATION: /^\w+ 00, 0000 00:00/, // Android shows the date without the time.
}

test.use({ isNewUser: true })

test('every page looks the same on a phone and in the browser', async ({ page, sandbox, steer }) => {
  test.setTimeout(1_200_000)
  await steer('POST clock', { offset: 0, isStopped: true }) // Phone and browser must get the same signals, from the first one on.
  await learnKerning(page)
  const phone = await startBundle(sandbox)
  const { poll } = expect.configure({ soft: true, timeout: 60_000 })
  const compare = async (name: string, ignored?: RegExp) => {
    const missing = async () => {
      if (phone.failures.length) return []
      return (await missingOn(phone.views.seen(), page)).filter((look) => !ignored?.test(look))
    }
    await poll(missing, { message: name }).toEqual([])
    expect(phone.failures, name).toEqual([])
  }

  await page.goto('/')
  // On Android, the greeting leaves room for the system's navigation buttons.
  await compare('the greeting', platform === 'android' ? /on the phone at/ : undefined)
  await page.getByRole('button', { name: 'SKIP' }).click()
  await page.getByRole('button', { name: 'Let’s start' }).click()

  await openOwnApp(page, { secretPhrase: LONG_PAST })
  await expect.poll(saved).toContain('"accessToken":"')
  await phone.own({ passcode: PASSCODE, secretPhrase: LONG_PAST })

  await steer('POST rules', { path: 'onchain/get_signal_details', delay: 90_000 })
  const awaited = { id: 100001 }
  phone.navigate('SIGNAL_DETAIL', awaited)
  await page.evaluate((signal) => simulator.navigate('SIGNAL_DETAIL', signal), awaited)
  await expect(page.getByRole('heading', { name: 'Signal details' })).toBeVisible()
  await compare('a page that awaits its answer')
  await steer('DELETE rules')

  const params = await paramsOfPages(sandbox)
  for await (const route of everyPage(page, sandbox)) {
    phone.navigate('Main')
    phone.navigate(route, params[route])
    await compare(route, intended[route])
  }

  const webViews = () => phone.views.named('RNCWebView')
  for (const link of ['research/report', 'signal-details/100001']) {
    const before = webViews().length
    phone.openLink(`vantorel://${link}`)
    await expect.poll(() => webViews().length, link).toBeGreaterThan(before)
  }
  const oldViews = webViews()
  const follow = (url: string) => phone.views.fire(oldViews[0]!, 'topShouldStartLoadWithRequest', { url, isTopFrame: true })
  follow('tel:+100') // The user has not touched the page, so the app must ignore this link.
  await delay(500)
  const touch = { identifier: 0, pageX: 9, pageY: 9, timestamp: 1 }
  const press = () => {
    for (const name of ['topTouchStart', 'topTouchEnd'])
      phone.views.fire(oldViews[0]!, name, { ...touch, touches: [touch], changedTouches: [touch] })
  }
  press()
  follow('mailto:ann@kite.example')
  await expect.poll(() => opened, 'links to other apps').toContain('mailto:ann@kite.example')
  expect(opened).not.toContain('tel:+100')
  press()
  follow('vantorel://referral/FRIEND')
  await expect.poll(() => phone.views.seen().map(({ text }) => text), 'a question before a claim').toContain('FRIEND')
  // Phones end web views to save memory, and the app has to reload them.
  for (const view of oldViews)
    phone.views.fire(view, platform === 'ios' ? 'topContentProcessDidTerminate' : 'topRenderProcessGone', {})
  const running = () =>
    webViews().filter(({ own }) => own.commands.includes('reload') || oldViews.every((view) => view.own !== own))
  await expect.poll(() => running().length, 'pages that are back').toBe(oldViews.length)
})
