import type { ComponentType } from 'react'

/** The page that shows the kit. Only the simulator has it. */
export const Gallery: ComponentType | undefined = undefined
