import { expect, test } from 'vitest'
import { responsive, responsiveStyle } from './responsive'

const screen = (width: number, height: number, isAndroid = false) => ({ width, height, density: 2, isAndroid, textScale: 1 })

test.each([
  { phone: 'the phone that lengths are drawn for', on: screen(390, 844), length: 16 },
  { phone: 'the same phone in landscape', on: screen(844, 390), length: 16 },
  { phone: 'a smaller phone', on: screen(360, 800), length: 15 },
  { phone: 'a larger phone', on: screen(430, 932), length: 18 },
  { phone: 'a short phone, scaled by its long side', on: screen(375, 667), length: 13 },
  // 19.41 points are first rounded to whole pixels, which are half a point here. So 19.5 is then rounded to 20.
  { phone: 'a tablet, scaled by its long side', on: screen(768, 1024), length: 20 },
  { phone: 'an Android phone, with one point less', on: screen(390, 844, true), length: 15 },
])('16 points on $phone are $length', ({ on, length }) => {
  expect(responsive(16, on)).toBe(length)
})

test('all lengths of a style are scaled, nested ones too, but not text sizes, percentages and factors', () => {
  const style = {
    fontSize: 14,
    flex: 1,
    width: '100%',
    marginTop: 10,
    shadowOffset: { width: 10, height: 0 },
    transform: [{ translateX: 10 }, { rotate: '45deg' }, { scale: 2 }],
  }
  expect(responsiveStyle(style, screen(360, 800))).toEqual({
    ...style,
    marginTop: 9,
    shadowOffset: { width: 9, height: 0 },
    transform: [{ translateX: 9 }, { rotate: '45deg' }, { scale: 2 }],
  })
})
