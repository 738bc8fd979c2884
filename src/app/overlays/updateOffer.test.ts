import { expect, test } from 'vitest'
import { updateOffer } from './updateOffer'

const upToDate = { build: 120, min: 100, latest: 120, skipped: [], isCodeOwed: false }

test.each([
  { rule: 'nothing when up to date', versions: {}, offer: undefined },
  { rule: 'a newer build', versions: { latest: 121 }, offer: 'storeBuild' },
  { rule: 'no build that was skipped', versions: { latest: 121, skipped: [121] }, offer: undefined },
  { rule: 'the next build after a skipped one', versions: { latest: 122, skipped: [121] }, offer: 'storeBuild' },
  {
    rule: 'a needed build, though it was skipped',
    versions: { min: 121, latest: 121, skipped: [121] },
    offer: 'storeBuildNeeded',
  },
  {
    rule: 'needed code, though a build was skipped',
    versions: { latest: 121, skipped: [121], isCodeOwed: true },
    offer: 'codeNeeded',
  },
  { rule: 'a needed build before needed code', versions: { min: 121, isCodeOwed: true }, offer: 'storeBuildNeeded' },
  { rule: 'nothing while no version is known', versions: { build: 0, min: 0, latest: 0 }, offer: undefined },
])('the app offers $rule', ({ versions, offer }) => {
  expect(updateOffer({ ...upToDate, ...versions })).toBe(offer)
})
