import type { ComponentType } from 'react'

/** A title in one line, from blue on its left to violet on its right. */
export type GradientText = ComponentType<{ label: string }>

export const gradient = ['#527DFF', '#8C32FF'] as const
