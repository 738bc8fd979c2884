import type { ComponentType } from 'react'

/** The page that shows all UI components. Only the simulator has it. */
export const Gallery: ComponentType | undefined = undefined
