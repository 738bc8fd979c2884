import type { PressableProps } from 'react-native'

/** Browsers have no `hitSlop`. The CSS in public/index.html extends the touch area instead, without measuring. */
export const useReach = (reach: number | undefined, _style: unknown): PressableProps =>
  ({ dataSet: { reach: reach ?? 'finger' } }) as object
