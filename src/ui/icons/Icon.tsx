import { type ColorValue, Image, type ImageStyle, type StyleProp } from 'react-native'
import { Path, Svg } from 'react-native-svg'
import { AppColors } from '@/ui/theme/palette'
import { bitmaps } from './bitmaps'
import { glyphs } from './glyphs'

/** The type of props that name an icon: `icon: IconName`. */
export type IconName = keyof typeof glyphs | keyof typeof bitmaps

type IconProps = {
  name: IconName
  /** The height in points; the few icons that are not square keep their proportions. */
  size?: number
  /** Only for icons of one colour. The others, such as the mascot, are bitmaps with their own colours. */
  color?: ColorValue
  style?: StyleProp<ImageStyle>
}

/**
 * Any icon of the app: `<Icon name="IconSearch" size={20} color={colors.iconSecondary} />`. Screen readers skip it, so a button
 * around an icon needs a label.
 */
export function Icon({ name, size, color, style }: IconProps) {
  if (name in bitmaps) {
    const { source, width, height } = bitmaps[name as keyof typeof bitmaps]
    const scale = (size ?? height) / height
    return (
      <Image
        aria-hidden
        source={source}
        fadeDuration={0}
        style={[whole, { width: width * scale, height: height * scale }, style]}
      />
    )
  }
  const { d, shade, colour = AppColors.contentSecondary }: Glyph = glyphs[name as keyof typeof glyphs]
  return (
    <Svg aria-hidden width={size ?? 24} height={size ?? 24} viewBox="0 0 256 256" fill={color ?? colour} style={[whole, style]}>
      {shade ? <Path d={shade} opacity={0.2} /> : null}
      <Path d={d} fillRule="evenodd" />
    </Svg>
  )
}

/** In a narrow row the text shrinks, not the icon. */
const whole = { flexShrink: 0 }

type Glyph = { d: string; shade?: string; colour?: string }
