import { Extrapolation, interpolate, interpolateColor } from 'react-native-reanimated'
import { AppColors } from '@/ui/theme/palette'

/**
 * Keyframes: values at scroll positions, which are counted in slides. Values in between are interpolated, beyond the ends they
 * are clamped.
 */
type Keyframes<Value> = [position: number, value: Value][]
type Look = {
  opacity?: Keyframes<number>
  backgroundColor?: Keyframes<string>
  /** How far the view is moved down, in screen heights. */
  drop?: Keyframes<number>
}

const { accentPrimary, bgSecondary, linePrimary } = AppColors

/**
 * How the views change as the slides move. The last slide is at position 3. An empty one follows it, through which the app is
 * seen.
 */
export const looks = {
  all: {
    opacity: [
      [3, 1],
      [4, 0.4],
    ],
  },
  // Gone as soon as the last slide moves, so that the app behind it can be seen.
  splash: {
    opacity: [
      [3, 1],
      [3.001, 0],
    ],
  },
  skip: {
    opacity: [
      [2, 1],
      [3, 0],
    ],
  },
  bar: {
    opacity: [
      [3, 1],
      [4, 0],
    ],
  },
  back: {
    opacity: [
      [2, 1],
      [3, 0],
    ],
    backgroundColor: [
      [0, bgSecondary],
      [1, accentPrimary],
    ],
  },
  backArrow: {
    opacity: [
      [0, 0],
      [1, 1],
    ],
  },
  next: {
    opacity: [
      [2, 1],
      [3, 0],
    ],
  },
  start: {
    opacity: [
      [2, 0],
      [3, 1],
    ],
    drop: [
      [2, 0.2],
      [3, 0],
      [4, 0.2],
    ],
  },
  // Relative to the dot's own slide.
  dot: {
    backgroundColor: [
      [-1, linePrimary],
      [0, accentPrimary],
      [1, linePrimary],
    ],
  },
} satisfies Record<string, Look>

/** The style of a look at a scroll position. */
export function lookAt({ opacity, backgroundColor, drop }: Look, position: number, screenHeight: number) {
  'worklet'
  const along = (keyframes: Keyframes<number>) =>
    interpolate(
      position,
      keyframes.map(([at]) => at),
      keyframes.map(([, value]) => value),
      Extrapolation.CLAMP,
    )
  return {
    ...(opacity && { opacity: along(opacity) }),
    ...(backgroundColor && {
      backgroundColor: interpolateColor(
        position,
        backgroundColor.map(([at]) => at),
        backgroundColor.map(([, value]) => value),
      ),
    }),
    ...(drop && { transform: [{ translateY: along(drop) * screenHeight }] }),
  }
}
