/** A file as an address that holds it whole. */
export type DataUri = (bytes: Uint8Array, type: string) => Promise<string>
