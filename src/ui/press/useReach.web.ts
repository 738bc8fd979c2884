import type { PressableProps } from 'react-native'

/** Browsers know no hitSlop. public/index.html says what area reacts around a control, so that none is measured. */
export const useReach = (reach: number | undefined, _style: unknown): PressableProps =>
  ({ dataSet: { reach: reach ?? 'finger' } }) as object
