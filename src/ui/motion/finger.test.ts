import { expect, test } from 'vitest'
import { isLarge } from './finger'

test.each([
  ['a card with an inset of 16', { padding: 16 }, true],
  ['a button over the whole width', { width: '100%', height: 48 }, true],
  ['a row whose height is given', { height: 44, paddingHorizontal: 16 }, true],
  ['a low button', { height: 32, paddingHorizontal: 16 }, false],
  ['a line of text, however long', { paddingVertical: 4, paddingHorizontal: 16 }, false],
  ['a narrow icon in a high bar', { height: 48 }, false],
  ['what says nothing', {}, false],
] as const)('whether %s is sure to be as large as a finger', (_, style, expected) => {
  expect(isLarge(style)).toBe(expected)
})
