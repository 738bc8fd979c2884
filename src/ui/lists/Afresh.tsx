import { createContext, Fragment, type ReactNode, useContext } from 'react'

/** The key of the record that the row around shows. */
export const RowKey = createContext<string | undefined>(undefined)

/**
 * Goes around whatever has a state of its own in a row: rows are used again for other records, and what one has opened,
 * loaded or failed to load must not show under the next.
 */
export const Afresh = ({ children }: { children: ReactNode }) => <Fragment key={useContext(RowKey)}>{children}</Fragment>
