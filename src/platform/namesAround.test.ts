import { expect, test } from 'vitest'
import { type Drawn, namesAround } from './namesAround'

test('names the components around a view, without what they are made of and what they show', () => {
  const inside = { View() {}, SecretWord() {}, Touchable() {}, VerifyPhrase() {} }
  const drawn = Object.values(inside).reduceRight<Drawn | undefined>((around, type) => {
    const host = { type: 'RCTView', memoizedProps: { 'aria-label': 'abandon' }, return: around }
    return { type, return: host }
  }, undefined)
  expect(namesAround(drawn)).toEqual(['SecretWord', 'VerifyPhrase'])
  expect(namesAround(undefined)).toEqual([])
})
