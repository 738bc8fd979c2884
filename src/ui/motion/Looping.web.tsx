import { StyleSheet, View, type ViewStyle } from 'react-native'
import type { LoopingProps } from './Looping.types'

const isCalm = matchMedia('(prefers-reduced-motion: reduce)').matches

/** The browser runs the animation by CSS, without any JavaScript. */
export function Looping({ motion, style, ...props }: LoopingProps) {
  const isStill = isCalm && motion === 'breathing'
  return <View {...props} style={[style, !isStill && styles[isCalm ? 'fading' : motion]]} />
}

// React Native's types do not have these web styles.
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
