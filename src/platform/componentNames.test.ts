import { expect, test } from 'vitest'
import { componentNames, type Fiber } from './componentNames'

test('names the components around a view, without basic components, props and texts', () => {
  const inside = { View() {}, SecretWord() {}, Touchable() {}, VerifyPhrase() {} }
  const fiber = Object.values(inside).reduceRight<Fiber | undefined>((around, type) => {
    const host = { type: 'RCTView', memoizedProps: { 'aria-label': 'abandon' }, return: around }
    return { type, return: host }
  }, undefined)
  expect(componentNames(fiber)).toEqual(['SecretWord', 'VerifyPhrase'])
  expect(componentNames(undefined)).toEqual([])
})
