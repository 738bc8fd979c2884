import type { Fonts } from './fonts.types'

// A browser does not look for a sans serif by itself where Inter has no sign, and needs the weight for it.
export const fonts: Fonts = {
  regular: { fontFamily: 'Inter, system-ui, sans-serif', fontWeight: '400' },
  bold: { fontFamily: 'Inter-Bold, system-ui, sans-serif', fontWeight: '700' },
  extraBold: { fontFamily: 'Inter-ExtraBold, system-ui, sans-serif', fontWeight: '800' },
}
