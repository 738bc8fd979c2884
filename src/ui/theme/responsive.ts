import type { ScreenSize } from '@/platform/screen.types'

/** The screen size of the design, in points. */
const design = { width: 390, height: 844 }

const unscaled = new Set([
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

/** Scales a length from the design to this screen. The result is in whole points, and one less on Android. */
export function responsive(size: number, { width, height, density, isAndroid }: ScreenSize) {
  // On short screens and tablets the long side decides, or everything would be too large.
  const factor = Math.min(Math.min(width, height) / design.width, Math.max(width, height) / design.height)
  const inWholePixels = Math.round(size * factor * density) / density
  return Math.round(inWholePixels) - (isAndroid ? 1 : 0)
}

/** Scales every length of a style to this screen, but not the size of text. */
export function responsiveStyle<Style extends object>(style: Style, screen: ScreenSize): Style {
  const fit = (value: unknown, key = ''): unknown => {
    if (unscaled.has(key)) return value
    if (typeof value === 'number') return responsive(value, screen)
    if (Array.isArray(value)) return value.map((entry) => fit(entry))
    return value && typeof value === 'object' ? responsiveStyle(value, screen) : value
  }
  return Object.fromEntries(Object.entries(style).map(([key, value]) => [key, fit(value, key)])) as Style
}
