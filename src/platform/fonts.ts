import type { Fonts } from './fonts.types'

// app.config.ts embeds the font files under these names.
export const fonts: Fonts = {
  regular: { fontFamily: 'Inter' },
  bold: { fontFamily: 'Inter-Bold' },
  extraBold: { fontFamily: 'Inter-ExtraBold' },
}
