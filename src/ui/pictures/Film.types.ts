import type { ComponentType } from 'react'
import type { Lotties } from './Lotties'

/** Plays round after round from the moment it is there. Where the user wants no motion it stands still. */
export type Film = ComponentType<{ film: (typeof Lotties)[keyof typeof Lotties]; size: number }>

/** In each film everything that comes and goes is there in this frame. */
export const stillFrame = 140
