import { isPlainObject, mapValues } from 'es-toolkit'

/** The newer value, in which whatever says the same as before is still the same object: views that show it are not drawn again. */
export function share<Value>(held: unknown, value: Value): Value {
  if (Object.is(held, value)) return value
  if (Array.isArray(held) && Array.isArray(value)) {
    const items = shareItems(held, value)
    return (items.length === held.length && items.every((item, place) => Object.is(item, held[place])) ? held : items) as Value
  }
  if (isPlainObject(held) && isPlainObject(value)) {
    const fields = mapValues(value, (inner, name) => share(held[name], inner))
    const isSame = (name: PropertyKey) => name in held && Object.is(fields[name], held[name])
    const names = Object.keys(fields)
    return (names.length === Object.keys(held).length && names.every(isSame) ? held : fields) as Value
  }
  return value
}

/** A new item moves the others on: they are then found by what they say. */
function shareItems(held: unknown[], items: unknown[]) {
  const known = new Set(held)
  let byText: Map<string, unknown> | undefined
  return items.map((item, place) => {
    if (known.has(item)) return item
    const shared = share(held[place], item)
    if (place < held.length) {
      if (Object.is(shared, held[place])) return shared
      byText ??= new Map(held.map((other) => [JSON.stringify(other), other]))
    }
    return byText?.get(JSON.stringify(item)) ?? shared
  })
}
