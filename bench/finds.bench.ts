import type { CDPSession } from '@playwright/test'
import { mean } from 'es-toolkit'
import { greeted } from '../tests/greeted.ts'
import { type App, on } from './browser.ts'

const TICK_S = 20 // So often the rows look whether their times read otherwise.

/** The seconds that the page has worked. */
async function workOf(session: CDPSession) {
  const { metrics } = await session.send('Performance.getMetrics')
  return metrics.find(({ name }) => name === 'TaskDuration')!.value
}

async function* polls({ browser, url }: App) {
  const page = await greeted(await browser.newPage({ viewport: { width: 390, height: 844 } }))
  let count = 0
  page.on('requestfinished', (request) => {
    if (request.url().includes('get_onchain_alert_data_list')) count++
  })
  await page.clock.install()
  await page.goto(url)
  await page.getByRole('button', { name: /^Alerts: / }).waitFor()
  await page.evaluate(() => simulator.navigate('ALERT', {}))
  await page.getByTestId('finds').getByRole('article').first().waitFor()
  const session = await page.context().newCDPSession(page)
  await session.send('Performance.enable')
  await page.clock.pauseAt(Date.now() + 5 * 60_000)

  for (let minute = 0; minute < 15; minute++) {
    let polled = 0
    const quiet: number[] = []
    for (let second = 0; second < 60; second += TICK_S) {
      const [before, asked] = [await workOf(session), count]
      await page.clock.runFor(TICK_S * 1000)
      await page.waitForTimeout(300) // By then the answers have come.
      const work = (await workOf(session)) - before
      if (count > asked) polled = work
      else quiet.push(work)
    }
    yield polled / mean(quiet)
  }
}

export const measurements = {
  'a poll that finds no new alert, against as much time without one': () => on(polls),
}
