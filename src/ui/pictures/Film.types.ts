import type { ComponentType } from 'react'
import type { Lotties } from './Lotties'

/** Plays an animation in a loop from the start. With reduced motion it shows a still frame. */
export type Film = ComponentType<{ film: (typeof Lotties)[keyof typeof Lotties]; size: number }>

/** A frame in which every part of each animation is visible. */
export const stillFrame = 140
