const { PHONE, SCREEN = '390x844', THEME = 'light' } = process.env
const [width, height] = SCREEN.split('x').map(Number) as [number, number]

// The phone that the bundle runs on.
export const platform = PHONE as 'android' | 'ios'
export const screen = { width, height, scale: 3, fontScale: 1 }
export const theme = THEME
