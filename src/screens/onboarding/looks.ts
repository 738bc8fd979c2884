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
 * The styles of the views at each scroll position. The first slide is at position 0, the last one at 3. Position 4 shows the app
 * behind the slides.
 */
export const looks = {
  all: {
    opacity: [
      [3, 1],
      [4, 0.4],
    ],
  },
  // The splash screen disappears as soon as the last slide moves, so that the app behind it can be seen.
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
  // A dot below the slides. Position 0 is the slide that the dot stands for.
  dot: {
    backgroundColor: [
      [-1, linePrimary],
      [0, accentPrimary],
      [1, linePrimary],
    ],
  },
} satisfies Record<string, Look>

/** Calculates a view's style at a scroll position from its keyframes. */
export function styleAt({ opacity, backgroundColor, drop }: Look, position: number, screenHeight: number) {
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
