// `PHONE=ios npx playwright test pages.phone`, or android: runs a phone's bundle without a phone, and compares it with the
// simulator. It is the one place where the phone's own forms of the device services run: everything else runs those of the browser.
import { delay } from 'es-toolkit'
import type { AppRoute } from '@/config/routes'
import { platform } from './bundle/device'
import { learnKerning } from './bundle/measure'
import { missingOn } from './bundle/missing'
import { opened, saved } from './bundle/native'
import { startBundle } from './bundle/start'
import { everyPage, paramsOfPages } from './everyPage'
import { LONG_PAST, openOwnApp, OWN } from './phone'
import { expect, test } from './test'

/** What is not the same on purpose. */
const others: Partial<Record<AppRoute, RegExp>> = {
  SELECT_PHOTO: /^picture/, // This phone has no photos.
  CROP_PHOTO: /^picture/,
  IMAGE_DETAIL: /^picture|^no text/,
  REFERRAL: /^http:/, // The simulator's links lead to itself.
  SIGNAL_DETAIL: /^.{100}/, // On iPhones a page shows the article.
  Setting: /^TouchID/,
  PASSCODE_N_BIOMETRICS: /^TouchID/,
  API_INTEGRATION: /^\w+ 00, 0000 00:00/, // Android shows the day alone.
}

test.use({ isNewUser: true })

test('every page stands on a phone as in the browser', async ({ page, sandbox, steer }) => {
  test.setTimeout(1_200_000)
  await learnKerning(page)
  const phone = await startBundle(sandbox)
  const { poll } = expect.configure({ soft: true, timeout: 60_000 })
  const compare = async (name: string, other?: RegExp) => {
    const missing = async () => {
      if (phone.failures.length) return []
      return (await missingOn(phone.views.seen(), page)).filter((look) => !other?.test(look))
    }
    await poll(missing, { message: name }).toEqual([])
    expect(phone.failures, name).toEqual([])
  }

  await page.goto('/')
  // Android draws buttons of its own below it.
  await compare('the greeting', platform === 'android' ? /on the phone at/ : undefined)
  await page.getByRole('button', { name: 'SKIP' }).click()
  await page.getByRole('button', { name: 'Let’s start' }).click()

  await openOwnApp(page, { secretPhrase: LONG_PAST })
  await expect.poll(saved).toContain('"accessToken":"')
  await phone.own({ passcode: OWN, secretPhrase: LONG_PAST })
  await steer('POST clock', { offset: 0, isStopped: true }) // Both are to hear the same.

  await steer('POST rules', { path: 'onchain/get_signal_details', delay: 90_000, times: 2 })
  const awaited = { id: 100001 }
  phone.navigate('SIGNAL_DETAIL', awaited)
  await page.evaluate((signal) => simulator.navigate('SIGNAL_DETAIL', signal), awaited)
  await expect(page.getByRole('heading', { name: 'Signal' })).toBeVisible()
  await compare('a page that awaits its answer')

  const params = await paramsOfPages(sandbox)
  for await (const route of everyPage(page, sandbox)) {
    phone.navigate('Main')
    phone.navigate(route, params[route])
    await compare(route, others[route])
  }

  const sites = () => phone.views.named('RNCWebView')
  for (const link of ['research/report', 'signal-details/100001']) {
    const before = sites().length
    phone.openLink(`vantorel://${link}`)
    await expect.poll(() => sites().length, link).toBeGreaterThan(before)
  }
  const ended = sites()
  const follow = (url: string) => phone.views.fire(ended[0]!, 'topShouldStartLoadWithRequest', { url, isTopFrame: true })
  follow('tel:+100') // By a script.
  await delay(500)
  const touch = { identifier: 0, pageX: 9, pageY: 9, timestamp: 1 }
  const press = () => {
    for (const name of ['topTouchStart', 'topTouchEnd'])
      phone.views.fire(ended[0]!, name, { ...touch, touches: [touch], changedTouches: [touch] })
  }
  press()
  follow('mailto:ann@kite.example')
  await expect.poll(() => opened, 'links to other apps').toContain('mailto:ann@kite.example')
  expect(opened).not.toContain('tel:+100')
  press()
  follow('vantorel://referral/FRIEND')
  await expect.poll(() => phone.views.seen().map(({ text }) => text), 'a question before a claim').toContain('FRIEND')
  // The system ends pages to save memory, and brings none of them back.
  for (const site of ended)
    phone.views.fire(site, platform === 'ios' ? 'topContentProcessDidTerminate' : 'topRenderProcessGone', {})
  const running = () => sites().filter(({ own }) => own.commands.includes('reload') || ended.every((site) => site.own !== own))
  await expect.poll(() => running().length, 'pages that are back').toBe(ended.length)
})
