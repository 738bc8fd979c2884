import { isPlainObject, omit } from 'es-toolkit'

/** No time is so far away, no id as large, and nothing has so many digits. */
const HUGE = 1e21

/** How a part of an answer may be broken: missing, null, of another kind, or a number that is far too large. */
const wrong = (good: unknown) => [
  null,
  isPlainObject(good) ? 'text' : { an: 'object' },
  Array.isArray(good) ? 5 : ['a', 'list'],
  ...(typeof good === 'number' ? [HUGE] : []),
]

/** An answer in every form in which one of its parts is broken. Of a list one item stands for all. */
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

/** An answer whose lists hold, behind what is good, every broken form of their first item. */
export function crowd(good: unknown): unknown {
  if (Array.isArray(good)) return good.length ? [...good.map(crowd), ...brokenFormsOf(good[0])] : good
  if (!isPlainObject(good)) return good
  return Object.fromEntries(Object.entries(good).map(([name, value]) => [name, crowd(value)]))
}
