/** Text styles for the weights of the app's font. On phones each weight is a font family of its own, without a `fontWeight`. */
export type Fonts = Record<'regular' | 'bold' | 'extraBold', { fontFamily: string; fontWeight?: '400' | '700' | '800' }>
