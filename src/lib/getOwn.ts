/** Looks up a name that comes from outside. A plain lookup of "constructor" would find the member that every object inherits. */
export const getOwn = <Item>(records: Record<string, Item>, name: string): Item | undefined =>
  Object.hasOwn(records, name) ? records[name] : undefined
