/** Records of the targets that were answered last, the newest first: a run of the app may visit any number of targets. */
export type Recent<Value> = { key: string; value: Value }[]

const KEPT = 50

export const keep = <Value>(held: Recent<Value>, key: string | number, value: Value): Recent<Value> =>
  [{ key: String(key), value }, ...drop(held, key)].slice(0, KEPT)

export const drop = <Value>(held: Recent<Value>, key: string | number) => held.filter((other) => other.key !== String(key))

export const find = <Value>(held: Recent<Value>, key: string | number) => held.find((other) => other.key === String(key))?.value
