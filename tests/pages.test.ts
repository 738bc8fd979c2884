import { createRequire } from 'node:module'
import type { Page } from '@playwright/test'
import type * as Axe from 'axe-core'
import { everyPage } from './everyPage'
import { LONG_PAST, openOwnApp } from './phone'
import { expect, test } from './test'

const path = createRequire(import.meta.url).resolve('axe-core/axe.min.js')
declare const axe: typeof Axe

/** The accessibility faults of the page, each with the first element that has it. */
const faults = (page: Page) =>
  page.evaluate(async () => {
    const off = { enabled: false }
    // The design sets the colours, and a card is named by its title, not by all of its text.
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
