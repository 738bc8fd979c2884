import { expect, test } from 'vitest'
import { isLarge } from './finger'

test.each([
  ['a card with an inset of 16', { padding: 16 }, true],
  ['a button over the whole width', { width: '100%', height: 48 }, true],
  ['a row with a fixed height', { height: 44, paddingHorizontal: 16 }, true],
  ['a low button', { height: 32, paddingHorizontal: 16 }, false],
  ['a line of text, however long', { paddingVertical: 4, paddingHorizontal: 16 }, false],
  ['a high control that may be narrow', { height: 48 }, false],
  ['a control without any lengths', {}, false],
] as const)('isLarge tells from the style whether a control is as large as a finger: %s', (_, style, expected) => {
  expect(isLarge(style)).toBe(expected)
})
