import type { ScreenSize } from '@/platform/screen.types'

/** The screen that lengths are drawn for. */
const drawn = { width: 390, height: 844 }

const fixed = new Set([
  'opacity',
  'flex',
  'flexBasis',
  'flexGrow',
  'flexShrink',
  'aspectRatio',
  'zIndex',
  'elevation',
  'scale',
  'scaleX',
  'scaleY',
  'fontSize',
  'lineHeight',
])

/** A length, drawn for a screen of 390 by 844, on this screen: in whole points, and one less on Android. */
export function responsive(size: number, { width, height, density, isAndroid }: ScreenSize) {
  // Short screens and tablets follow their long side, or everything would be too large for them.
  const factor = Math.min(Math.min(width, height) / drawn.width, Math.max(width, height) / drawn.height)
  const inWholePixels = Math.round(size * factor * density) / density
  return Math.round(inWholePixels) - (isAndroid ? 1 : 0)
}

/** The same style with every length fitted to this screen. Texts keep their size. */
export function responsiveStyle<Style extends object>(style: Style, screen: ScreenSize): Style {
  const fit = (value: unknown, key = ''): unknown => {
    if (fixed.has(key)) return value
    if (typeof value === 'number') return responsive(value, screen)
    if (Array.isArray(value)) return value.map((entry) => fit(entry))
    return value && typeof value === 'object' ? responsiveStyle(value, screen) : value
  }
  return Object.fromEntries(Object.entries(style).map(([key, value]) => [key, fit(value, key)])) as Style
}
