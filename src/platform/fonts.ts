import type { Fonts } from './fonts.types'

// The names under which app.config.ts builds the faces into the app.
export const fonts: Fonts = {
  regular: { fontFamily: 'Inter' },
  bold: { fontFamily: 'Inter-Bold' },
  extraBold: { fontFamily: 'Inter-ExtraBold' },
}
