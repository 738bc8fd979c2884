/** A cache of the records that were stored last, newest first. It is limited because the user may open any number of targets. */
export type Recent<Value> = { key: string; value: Value }[]

const MAX_KEPT = 50

export const keep = <Value>(records: Recent<Value>, key: string | number, value: Value): Recent<Value> =>
  [{ key: String(key), value }, ...drop(records, key)].slice(0, MAX_KEPT)

export const drop = <Value>(records: Recent<Value>, key: string | number) => records.filter((other) => other.key !== String(key))

export const find = <Value>(records: Recent<Value>, key: string | number) =>
  records.find((other) => other.key === String(key))?.value
