import { isPlainObject, omit } from 'es-toolkit'

/** Larger than any real time, id or amount. */
const HUGE = 1e21

/** Wrong values in place of a good one: null, a value of another type, or a number that is far too large. */
const wrong = (good: unknown) => [
  null,
  isPlainObject(good) ? 'text' : { an: 'object' },
  Array.isArray(good) ? 5 : ['a', 'list'],
  ...(typeof good === 'number' ? [HUGE] : []),
]

/** Yields the answer once for each way to break or remove one of its fields. In a list, only the first item is broken. */
export function* brokenFormsOf(good: unknown): Generator<unknown> {
  yield* wrong(good)
  if (Array.isArray(good) && good.length) {
    const [first, ...others] = good
    for (const item of brokenFormsOf(first)) yield [item, ...others]
  } else if (isPlainObject(good)) {
    for (const [name, value] of Object.entries(good)) {
      yield omit(good, [name])
      for (const form of brokenFormsOf(value)) yield { ...good, [name]: form }
    }
  }
}

/** The answer, with every broken form of a list's first item added at the end of that list. */
export function crowd(good: unknown): unknown {
  if (Array.isArray(good)) return good.length ? [...good.map(crowd), ...brokenFormsOf(good[0])] : good
  if (!isPlainObject(good)) return good
  return Object.fromEntries(Object.entries(good).map(([name, value]) => [name, crowd(value)]))
}
