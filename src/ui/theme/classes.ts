import type { TextStyle } from 'react-native'
import { fonts } from '@/platform/fonts'
import { AppColors } from './palette'

type Style = TextStyle & { justifyItems?: string; justifySelf?: string; textOverflow?: string; whiteSpace?: string }

/** The colours that classes can name: the palette, and what only classes know. */
const colours: Record<string, unknown> = {
  ...AppColors,
  transparent: 'transparent',
  bgTertiary: '#F6F6FC', // The page. The palette's colour of that name is a darker one.
  bgTertiary2: '#F6F6FC',
  bgElevation: '#FFFFFF',
  bgDarkElevation: '#232A48',
  bgDarkQuaternary: '#0C1127',
  bgTabBar: '#FFFFFF',
  bgDarkTabBar: '#15192B',
  cardBlackColor: '#FFFFFF0D',
  criticalSecondary: '#FFA66633',
  criticalThird: '#FFA666CC',
  informativeSecondary: '#18BAFF1F',
  negativeThird: '#FF5858CC',
  pink2: '#D14BE7',
  positiveThird: '#52D092CC',
  purpleDark: '#6E61F9',
  receiveColor: '#FF60604D',
  scanColor: '#6CD3FF4D',
  sendColor: '#D660FF4D',
  swapColor: '#71F17E4D',
  tealDark: '#10D1D1',
}

const words: Record<string, Style> = {
  absolute: { position: 'absolute' },
  relative: { position: 'relative' },
  flex: { display: 'flex' },
  hidden: { display: 'none' },
  'flex-1': { flexGrow: 1, flexShrink: 1, flexBasis: '0%' },
  'flex-auto': { flexGrow: 1, flexShrink: 1, flexBasis: 'auto' },
  'flex-none': { flexGrow: 0, flexShrink: 0, flexBasis: 'auto' },
  grow: { flexGrow: 1 },
  shrink: { flexShrink: 1 },
  'flex-row': { flexDirection: 'row' },
  'flex-col': { flexDirection: 'column' },
  'flex-wrap': { flexWrap: 'wrap' },
  'items-start': { alignItems: 'flex-start' },
  'items-end': { alignItems: 'flex-end' },
  'items-center': { alignItems: 'center' },
  'justify-start': { justifyContent: 'flex-start' },
  'justify-end': { justifyContent: 'flex-end' },
  'justify-center': { justifyContent: 'center' },
  'justify-between': { justifyContent: 'space-between' },
  'content-center': { alignContent: 'center' },
  'content-between': { alignContent: 'space-between' },
  'self-center': { alignSelf: 'center' },
  'justify-items-center': { justifyItems: 'center' },
  'justify-self-end': { justifySelf: 'end' },
  'justify-self-center': { justifySelf: 'center' },
  'overflow-hidden': { overflow: 'hidden' },
  truncate: { overflow: 'hidden', textOverflow: 'ellipsis', whiteSpace: 'nowrap' },
  'text-ellipsis': { textOverflow: 'ellipsis' },
  'border-dashed': { borderStyle: 'dashed' },
  'text-left': { textAlign: 'left' },
  'text-center': { textAlign: 'center' },
  'text-right': { textAlign: 'right' },
  'text-justify': { textAlign: 'justify' },
  'font-inter': fonts.regular,
  'font-interBold': fonts.bold,
  'font-interExtraBold': fonts.extraBold,
  'font-bold': { fontWeight: '700' },
  uppercase: { textTransform: 'uppercase' },
  capitalize: { textTransform: 'capitalize' },
  italic: { fontStyle: 'italic' },
  underline: { textDecorationLine: 'underline' },
  'line-through': { textDecorationLine: 'line-through' },
  'text-xxs': { fontSize: 10, lineHeight: 14 },
  'text-xs': { fontSize: 12, lineHeight: 16 },
  'text-sm': { fontSize: 14, lineHeight: 20 },
  'text-base': { fontSize: 16, lineHeight: 24 },
  'text-lg': { fontSize: 18, lineHeight: 28 },
  'text-xl': { fontSize: 20, lineHeight: 28 },
  'text-2xl': { fontSize: 24, lineHeight: 32 },
  'text-5xl': { fontSize: 48, lineHeight: 1 }, // A class behind it sets the height of the line.
}

const sides = {
  '': ['Top', 'Right', 'Bottom', 'Left'],
  x: ['Left', 'Right'],
  y: ['Top', 'Bottom'],
  t: ['Top'],
  r: ['Right'],
  b: ['Bottom'],
  l: ['Left'],
}
const corners = {
  '': ['TopLeft', 'TopRight', 'BottomRight', 'BottomLeft'],
  t: ['TopLeft', 'TopRight'],
  b: ['BottomLeft', 'BottomRight'],
  tl: ['TopLeft'],
  tr: ['TopRight'],
  bl: ['BottomLeft'],
  br: ['BottomRight'],
}
const radii: Record<string, number> = { '': 4, sm: 2, md: 6, lg: 8, xl: 12, '2xl': 16, xxl: 20, full: 9999 }
const lengths: Record<string, string> = {
  top: 'top',
  right: 'right',
  bottom: 'bottom',
  left: 'left',
  h: 'height',
  w: 'width',
  'min-h': 'minHeight',
  'min-w': 'minWidth',
  'max-h': 'maxHeight',
  'max-w': 'maxWidth',
  gap: 'gap',
  leading: 'lineHeight',
  tracking: 'letterSpacing',
}

/** [1.5rem], [10px], [150] or [30%]. */
function bracketed(text: string) {
  const [, number, unit] = /^\[(-?[\d.]+)(rem|px|%)?\]$/.exec(text) ?? []
  if (!number) return undefined
  return unit === '%' ? `${number}%` : Number(number) * (unit === 'rem' ? 16 : 1)
}

/** One step is 4 points: 2.5 is 10. Also px, full, auto, a fraction such as 2/3, and what stands in brackets. */
function length(text: string) {
  if (/^\d+(\.5)?$/.test(text)) return Number(text) * 4
  const [, part, whole] = /^(\d+)\/(\d+)$/.exec(text) ?? []
  if (part) return `${Number(((100 * Number(part)) / Number(whole)).toFixed(6))}%`
  return { px: 1, full: '100%', auto: 'auto' }[text] ?? bracketed(text)
}

/** The name of a colour, #RRGGBB(AA) in brackets, or a name with its alpha: negativePrimary/[0.12]. */
function colour(text: string) {
  const [, own] = /^\[(#[\dA-F]+)\]$/i.exec(text) ?? []
  if (own) return own
  const [name = '', alpha] = text.split('/')
  const named = colours[name]
  if (typeof named !== 'string') return undefined
  const [, opacity] = /^\[([\d.]+)\]$/.exec(alpha ?? '') ?? []
  if (opacity)
    return (
      named +
      Math.round(Number(opacity) * 255)
        .toString(16)
        .padStart(2, '0')
    )
  return alpha === undefined ? named : undefined
}

const all = (names: string[] | undefined, value: unknown) =>
  names && value !== undefined ? (Object.fromEntries(names.map((name) => [name, value])) as Style) : undefined

/** Each family of class names, and the style that its pattern stands for. */
const families: [RegExp, (...parts: string[]) => Style | undefined][] = [
  [
    /^(-?)(m|p)([xytrbl]?)-(.+)$/,
    (minus, box, side, size) =>
      all(
        sides[side as ''].map((name) => (box === 'm' ? 'margin' : 'padding') + name),
        signed(minus, length(size!)),
      ),
  ],
  [
    /^(-?)(top|right|bottom|left|h|w|min-h|min-w|max-h|max-w|gap|leading|tracking)-(.+)$/,
    (minus, prefix, size) => all([lengths[prefix!]!], signed(minus, length(size!))),
  ],
  [/^z-(\d+)$/, (level) => ({ zIndex: Number(level) })],
  [/^opacity-(\d+)$/, (percent) => ({ opacity: Number(percent) / 100 })],
  [
    /^rounded(?:-(t|b|tl|tr|bl|br))?(?:-(.+))?$/,
    (corner = '', size = '') =>
      all(
        corners[corner as ''].map((name) => `border${name}Radius`),
        radii[size] ?? bracketed(size),
      ),
  ],
  [
    /^border(?:-([xytrbl]))?(?:-(0|2|\[.+(?:px|rem)\]))?$/,
    (side = '', size) =>
      all(
        sides[side as ''].map((name) => `border${name}Width`),
        size ? (bracketed(size) ?? Number(size)) : 1,
      ),
  ],
  [/^text-(\[[\d.]+(?:px|rem)\])$/, (size) => all(['fontSize'], bracketed(size!))],
  [/^bg-(.+)$/, (name) => all(['backgroundColor'], colour(name!))],
  [/^text-(.+)$/, (name) => all(['color'], colour(name!))],
  [/^border-(.+)$/, (name) => all(['borderColor'], colour(name!))],
]

const signed = (minus: string | undefined, size: number | string | undefined) =>
  minus && typeof size === 'number' ? -size : size

/** What one class stands for; undefined when it stands for nothing. */
export function classStyle(name: string): Style | undefined {
  if (Object.hasOwn(words, name)) return words[name]
  for (const [pattern, style] of families) {
    const match = pattern.exec(name)
    const found = match && style(...match.slice(1))
    if (found) return found
  }
  return undefined
}

/** The style of a text of classes such as "p-4 bg-bgPrimary dark:bg-bgDarkPrimary". A later class wins, whether it is a dark one or not. */
export function resolveClasses(classes: string, isDark: boolean): Style {
  const style: Style = {}
  for (const name of classes.split(/\s+/)) {
    if (name.startsWith('dark:')) {
      if (isDark) Object.assign(style, classStyle(name.slice(5)))
    } else Object.assign(style, classStyle(name))
  }
  return style
}
