/** The origin of the server that the app was loaded from. Undefined on phones. */
export const pageOrigin: string | undefined = undefined
