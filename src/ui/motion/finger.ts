import type { ViewStyle } from 'react-native'

/** The smallest size that a finger hits reliably, in points. */
export const FINGER = 44
/** Every icon and every text is at least this large, in points. */
const MIN_CONTENT = 12

const points = (length: unknown) => (length === '100%' ? FINGER : typeof length === 'number' ? length : 0)

/** Whether the style alone shows that a control is as large as a finger, so that it need not be measured. */
export function isLarge(style: ViewStyle) {
  const { padding, paddingHorizontal = padding, paddingVertical = padding } = style
  const { paddingLeft = paddingHorizontal, paddingRight = paddingHorizontal } = style
  const { paddingTop = paddingVertical, paddingBottom = paddingVertical } = style
  const { minWidth = points(paddingLeft) + MIN_CONTENT + points(paddingRight), width = minWidth } = style
  const { minHeight = points(paddingTop) + MIN_CONTENT + points(paddingBottom), height = minHeight } = style
  return points(width) >= FINGER && points(height) >= FINGER
}
