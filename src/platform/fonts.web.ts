import type { Fonts } from './fonts.types'

// For characters that Inter lacks, a browser needs a fallback font and its weight.
export const fonts: Fonts = {
  regular: { fontFamily: 'Inter, system-ui, sans-serif', fontWeight: '400' },
  bold: { fontFamily: 'Inter-Bold, system-ui, sans-serif', fontWeight: '700' },
  extraBold: { fontFamily: 'Inter-ExtraBold, system-ui, sans-serif', fontWeight: '800' },
}
