/** The address that serves the app; there is none on a phone. */
export const pageOrigin: string | undefined = undefined
