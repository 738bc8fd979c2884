import { createContext } from 'react'

/** Opens the pages of a transaction's addresses. `page` is the address whose page is already open. */
export const AddressLinks = createContext<{ page?: string; open?: (address: string) => void }>({})
