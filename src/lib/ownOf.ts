/** What stands under a name that somebody else has chosen: every object has a "constructor", which is nobody's record. */
export const ownOf = <Item>(records: Record<string, Item>, name: string): Item | undefined =>
  Object.hasOwn(records, name) ? records[name] : undefined
