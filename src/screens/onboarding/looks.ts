import { Extrapolation, interpolate, interpolateColor } from 'react-native-reanimated'
import { AppColors } from '@/ui/theme/palette'

/** A value at each of some places, which count in pages. Between two of them it moves evenly, beyond the ends it stays. */
type Course<Value> = [place: number, value: Value][]
type Look = {
  opacity?: Course<number>
  backgroundColor?: Course<string>
  /** How far below its place something stands, in heights of the screen. */
  drop?: Course<number>
}

const { accentPrimary, bgSecondary, linePrimary } = AppColors

/** How the slides follow the finger: behind the last one comes an empty page, through which the app is seen. */
export const looks = {
  all: {
    opacity: [
      [3, 1],
      [4, 0.4],
    ],
  },
  // Gone as soon as the last slide starts to leave: the app is behind it.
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
  // Counted from the dot's own page.
  dot: {
    backgroundColor: [
      [-1, linePrimary],
      [0, accentPrimary],
      [1, linePrimary],
    ],
  },
} satisfies Record<string, Look>

/** The style of a look at a place. */
export function lookAt({ opacity, backgroundColor, drop }: Look, place: number, screenHeight: number) {
  'worklet'
  const along = (course: Course<number>) =>
    interpolate(
      place,
      course.map(([at]) => at),
      course.map(([, value]) => value),
      Extrapolation.CLAMP,
    )
  return {
    ...(opacity && { opacity: along(opacity) }),
    ...(backgroundColor && {
      backgroundColor: interpolateColor(
        place,
        backgroundColor.map(([at]) => at),
        backgroundColor.map(([, value]) => value),
      ),
    }),
    ...(drop && { transform: [{ translateY: along(drop) * screenHeight }] }),
  }
}
