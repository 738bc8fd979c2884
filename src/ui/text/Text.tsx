import { Children, type ReactNode, type Ref } from 'react'
import { type HostInstance, PixelRatio, StyleSheet, Text as NativeText, type TextProps, type TextStyle } from 'react-native'
import { fonts } from '@/platform/fonts'
import type { ScreenSize } from '@/platform/screen.types'
import { Announcement } from '@/ui/notices/Announcement'
import { FittedText } from './FittedText'
import type { TextAlignment, TextType } from './TextType'
import { responsiveStyle } from '@/ui/theme/responsive'
import { useClasses, useScreen } from '@/ui/theme/theme'

/** Texts grow with the system's text size up to this, so that rows and buttons still hold them. */
export const largestText = 1.35

/** How much larger than designed texts are. */
export const useTextScale = () => Math.min(largestText, useScreen().textScale * PixelRatio.getFontScale())

/** Whether texts have less room than on a usual phone: it is small, or they are large. Then things stand below each other. */
export const useIsTight = () => useScreen().width < 360 * useTextScale()

type Props = TextProps & {
  /** Stands before the children, in the same run of text. */
  label?: string
  type?: (typeof TextType)[keyof typeof TextType]
  alignment?: (typeof TextAlignment)[keyof typeof TextAlignment]
  /** Classes that win over everything but `style`. */
  twClassName?: string
  children?: ReactNode
  ref?: Ref<HostInstance>
}

export function Text({ label, type, alignment, twClassName, style, children, minimumFontScale, ...props }: Props) {
  const tw = useClasses()
  const screen = useScreen()
  const classes = tw(`text-primary ${alignment ?? ''} ${type ?? ''} ${twClassName ?? ''}`)

  const Run = props.adjustsFontSizeToFit ? FittedText : NativeText
  const textScale = Math.min(useTextScale(), props.maxFontSizeMultiplier ?? largestText)
  const words = Children.toArray([label, children]).filter((part) => typeof part !== 'object')
  const face = isAmount.test(words.join('')) ? styles.amount : styles.text

  return (
    <Run
      maxFontSizeMultiplier={largestText}
      lineBreakStrategyIOS="hangul-word"
      {...props}
      // Of the usual size: larger text must not lose letters that this one shows.
      minimumFontScale={minimumFontScale && minimumFontScale / textScale}
      style={enlarged([face, fitted(classes, screen), style], screen, props.maxFontSizeMultiplier)}
    >
      {label}
      {children}
      {props.role === 'alert' && <Announcement text={words.join('')} />}
    </Run>
  )
}

/** What the system does on a phone, done by hand in a browser. */
export function enlarged(style: TextProps['style'], { textScale }: ScreenSize, most?: number | null): TextProps['style'] {
  if (textScale === 1) return style
  const { fontSize = 14, lineHeight, ...rest } = StyleSheet.flatten(style) ?? {}
  const scale = Math.min(textScale, most ?? largestText)
  return { ...rest, fontSize: fontSize * scale, ...(lineHeight && { lineHeight: lineHeight * scale }) }
}

/** Texts share a few styles, so each is fitted once for a screen. */
function fitted(style: TextStyle, screen: ScreenSize) {
  const done = fits.get(screen) ?? new Map<TextStyle, TextStyle>()
  fits.set(screen, done)
  const fit = done.get(style) ?? StyleSheet.create({ fit: responsiveStyle(style, screen) }).fit
  done.set(style, fit)
  return fit
}
const fits = new WeakMap<ScreenSize, Map<TextStyle, TextStyle>>()

/** A digit stands before any letter, and a hyphen is there as its sign alone. */
const isAmount = /^[^\p{L}\d]*\d[^-]*$/u

const styles = StyleSheet.create({
  text: fonts.regular,
  // Digits of one width, so that numbers don't jump and columns align. In words they would tear hyphens apart.
  amount: { ...fonts.regular, fontVariant: ['tabular-nums'] },
})
