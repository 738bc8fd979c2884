/** `Object.entries` for a record that has no other keys than its type names. */
export const entriesOf = <Of extends object>(record: Of) => Object.entries(record) as [keyof Of & string, Of[keyof Of]][]
