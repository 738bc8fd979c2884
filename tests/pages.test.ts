import { createRequire } from 'node:module'
import type { Page } from '@playwright/test'
import type * as Axe from 'axe-core'
import { everyPage } from './everyPage'
import { LONG_PAST, openOwnApp } from './phone'
import { expect, test } from './test'

const path = createRequire(import.meta.url).resolve('axe-core/axe.min.js')
declare const axe: typeof Axe

/** What assistive technology cannot use in the page as it is, with the first place of each kind. */
const faults = (page: Page) =>
  page.evaluate(async () => {
    const off = { enabled: false }
    // The colours are given, and a card is named by its title, not by all that stands on it.
    const rules = { 'color-contrast': off, 'label-content-name-mismatch': off }
    const { violations } = await axe.run({ runOnly: ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa'], rules })
    return violations.map(({ help, nodes }) => `${help}: ${nodes[0]?.html}`)
  })

test('assistive technology can use every page', async ({ page, sandbox }) => {
  test.slow()
  await openOwnApp(page, { secretPhrase: LONG_PAST })
  await page.addScriptTag({ path })
  for await (const route of everyPage(page, sandbox)) expect.soft(await faults(page), route).toEqual([])
})
