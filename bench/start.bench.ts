/*
 * Opens the app afresh for each figure and closes it again, so that no run inherits a loaded page.
 * Times come from a slowed processor and are also divided by the time of a bare app, which cancels
 * much of the machine's own speed. Counts and processor time come from separate runs at normal
 * speed.
 */
import { importersOf, watchCounts } from './counts.ts'
import { type App, hasText, open } from './open.ts'

async function count(app: App) {
  const { page, rest, close } = await open(app, { prepare: watchCounts })
  await rest()
  const { modules, components, measured, atTabs } = await page.evaluate(() => counts)
  await close()
  // `atTabs` holds the state when the tabs appeared. If it says 300 modules, the first 300 are
  // kept and those that ran later are left out.
  return {
    'modules run before the tabs appear': importersOf(modules.slice(0, atTabs!.modules), app.folder),
    'kilobytes of code loaded by then': atTabs!.bytes / 1000,
    'components drawn by then': atTabs!.components,
    'components drawn until the app rests': components,
    'elements measured until the app rests': measured,
  }
}

async function work(app: App) {
  const { workMs, rest, close } = await open(app)
  await rest()
  const worked = await workMs()
  await close()
  return worked
}

/** Milliseconds until a page is ready, on a slowed processor. */
async function timeOf(app: App, options: Parameters<typeof open>[1]) {
  // `isSlowed` comes after the spread, so no caller's option can switch it off.
  const { startMs, close } = await open(app, { ...options, isSlowed: true })
  await close()
  return startMs
}

export const rounds = 5
/**
 * Tabs after 2,000 ms against 800 ms for the bare app give exactly 2.5.
 */
export const aims = { 'time to usable tabs, against a bare app': 2.5 }

/** Measures the start of the app. */
export async function* measure(app: App) {
  for (let round = 0; ; round++) {
    const tabs = await timeOf(app, {})
    const bare = await timeOf(app, { url: app.bareUrl, isNew: true, isReady: hasText })
    const greeting = await timeOf(app, { isNew: true, isReady: hasText })
    yield {
      ...(round ? {} : await count(app)), // The counts are the same in every round.
      'processor time until the app rests, ms': await work(app),
      'time to usable tabs, ms': tabs,
      'time to usable tabs, against a bare app': tabs / bare,
      'time to the first view of a newcomer, against a bare app': greeting / bare,
    }
  }
}
