import type { Orientation } from './orientation.types'

// The window is the screen: whoever looks at it turns it.
export const orientation: Orientation = { lockToPortrait: () => {}, lockToLandscape: () => {} }
