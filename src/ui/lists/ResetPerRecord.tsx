import { createContext, Fragment, type ReactNode, useContext } from 'react'

/** The key of the record that the surrounding row shows. */
export const RowKey = createContext<string | undefined>(undefined)

/**
 * Wrap it around any part of a list row that has state. Lists reuse their rows, so without it the state of one record would show
 * up under the next.
 */
export const ResetPerRecord = ({ children }: { children: ReactNode }) => <Fragment key={useContext(RowKey)}>{children}</Fragment>
