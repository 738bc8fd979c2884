/** The styles that draw a text in a face of the app's typeface. The face alone gives the weight. */
export type Fonts = Record<'regular' | 'bold' | 'extraBold', { fontFamily: string; fontWeight?: '400' | '700' | '800' }>
