import { createContext } from 'react'

/** How the addresses of a transaction lead to their pages, and whose page is there already. */
export const Ways = createContext<{ page?: string; open?: (address: string) => void }>({})
