import type { ViewStyle } from 'react-native'

/** The smallest length that a finger meets for sure. */
export const FINGER = 44
/** No icon and no text is smaller. */
const CONTENT = 12

const points = (length: unknown) => (length === '100%' ? FINGER : typeof length === 'number' ? length : 0)

/** Whether a control says by its style alone that it is as large as a finger. Most do. */
export function isLarge(style: ViewStyle) {
  const { padding, paddingHorizontal = padding, paddingVertical = padding } = style
  const { paddingLeft = paddingHorizontal, paddingRight = paddingHorizontal } = style
  const { paddingTop = paddingVertical, paddingBottom = paddingVertical } = style
  const { minWidth = points(paddingLeft) + CONTENT + points(paddingRight), width = minWidth } = style
  const { minHeight = points(paddingTop) + CONTENT + points(paddingBottom), height = minHeight } = style
  return points(width) >= FINGER && points(height) >= FINGER
}
