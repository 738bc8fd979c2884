import { StyleSheet, View, type ViewStyle } from 'react-native'
import type { LoopingProps } from './Looping.types'

const isCalm = matchMedia('(prefers-reduced-motion: reduce)').matches

/** The browser does it by itself, without any work of the app's. */
export function Looping({ motion, style, ...props }: LoopingProps) {
  const isStill = isCalm && motion === 'breathing'
  return <View {...props} style={[style, !isStill && styles[isCalm ? 'fading' : motion]]} />
}

// Only a browser has these.
const loop = (look: object) => look as ViewStyle
const fading = {
  animationKeyframes: { to: { opacity: 0.5 } },
  animationDuration: '1200ms',
  animationTimingFunction: 'ease-in-out',
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
}
const styles = StyleSheet.create({
  fading: loop(fading),
  breathing: loop({ ...fading, animationIterationCount: 40 }),
  turning: loop({
    animationKeyframes: { to: { transform: [{ rotate: '360deg' }] } },
    animationDuration: '500ms',
    animationTimingFunction: 'linear',
    animationIterationCount: 'infinite',
  }),
})
