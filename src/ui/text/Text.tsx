import { Children, type ReactNode, type Ref } from 'react'
import { type HostInstance, PixelRatio, StyleSheet, Text as NativeText, type TextProps, type TextStyle } from 'react-native'
import { fonts } from '@/platform/fonts'
import type { ScreenSize } from '@/platform/screen.types'
import { Announcement } from '@/ui/notices/Announcement'
import { FittedText } from './FittedText'
import type { TextAlignment, TextType } from './TextType'
import { responsiveStyle } from '@/ui/theme/responsive'
import { useClasses, useScreen } from '@/ui/theme/theme'

/** The system's text size enlarges text up to this factor, so that rows and buttons still hold it. */
export const largestText = 1.35

/** The factor by which text is larger than in the design. */
export const useTextScale = () => Math.min(largestText, useScreen().textScale * PixelRatio.getFontScale())

/**
 * Whether there is less space for text than on most phones, because the screen is small or the text is large. Views then use more
 * lines or leave out icons.
 */
export const useIsTight = () => useScreen().width < 360 * useTextScale()

type Props = TextProps & {
  /** Shown before the children, in the same line of text. */
  label?: string
  type?: (typeof TextType)[keyof typeof TextType]
  alignment?: (typeof TextAlignment)[keyof typeof TextAlignment]
  /** Classes that override everything but `style`. */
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
      // The prop is a share of the normal text size, but `Run` takes a share of the size that the user has set. So large text may
      // shrink further before it is cut off.
      minimumFontScale={minimumFontScale && minimumFontScale / textScale}
      style={enlarged([face, fitted(classes, screen), style], screen, props.maxFontSizeMultiplier)}
    >
      {label}
      {children}
      {props.role === 'alert' && <Announcement text={words.join('')} />}
    </Run>
  )
}

/** Enlarges text in a browser. On phones the system does that. */
export function enlarged(style: TextProps['style'], { textScale }: ScreenSize, most?: number | null): TextProps['style'] {
  if (textScale === 1) return style
  const { fontSize = 14, lineHeight, ...rest } = StyleSheet.flatten(style) ?? {}
  const scale = Math.min(textScale, most ?? largestText)
  return { ...rest, fontSize: fontSize * scale, ...(lineHeight && { lineHeight: lineHeight * scale }) }
}

/** Texts share a few styles, so each style is computed only once per screen size. */
function fitted(style: TextStyle, screen: ScreenSize) {
  const done = fits.get(screen) ?? new Map<TextStyle, TextStyle>()
  fits.set(screen, done)
  const fit = done.get(style) ?? StyleSheet.create({ fit: responsiveStyle(style, screen) }).fit
  done.set(style, fit)
  return fit
}
const fits = new WeakMap<ScreenSize, Map<TextStyle, TextStyle>>()

/** Matches text with a digit before the first letter, and without hyphens except for a minus sign. */
const isAmount = /^[^\p{L}\d]*\d[^-]*$/u

const styles = StyleSheet.create({
  text: fonts.regular,
  // Digits of equal width keep numbers from jumping and align columns. Other text does not get them, because they also widen the
  // space around hyphens.
  amount: { ...fonts.regular, fontVariant: ['tabular-nums'] },
})
