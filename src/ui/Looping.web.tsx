import { StyleSheet, View, type ViewStyle } from 'react-native'
import type { LoopingProps } from './Looping.types'

const isCalm = matchMedia('(prefers-reduced-motion: reduce)').matches

/** Moves as long as it is there. The browser does that by itself, without any work of the app's. */
export function Looping({ motion, style, ...props }: LoopingProps) {
  const isStill = isCalm && motion === 'breathing'
  return <View {...props} style={[style, !isStill && styles[isCalm ? 'breathing' : motion]]} />
}

// Only a browser has these.
const loop = (to: ViewStyle, duration: string, timing: string, direction: string) =>
  ({
    animationKeyframes: { to },
    animationDuration: duration,
    animationTimingFunction: timing,
    animationDirection: direction,
    animationIterationCount: 'infinite',
  }) as ViewStyle

const styles = StyleSheet.create({
  breathing: loop({ opacity: 0.5 }, '1200ms', 'ease-in-out', 'alternate'),
  turning: loop({ transform: [{ rotate: '360deg' }] }, '500ms', 'linear', 'normal'),
})
