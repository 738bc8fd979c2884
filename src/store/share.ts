import { isPlainObject } from 'es-toolkit'

/**
 * The newer value, in which whatever says the same as before is still the same object: views that show it are not drawn again.
 * Large records go through here every few seconds.
 */
export function share<Value>(held: unknown, value: Value): Value {
  if (Object.is(held, value)) return value
  if (Array.isArray(held) && Array.isArray(value)) {
    const items = shareItems(held, value)
    return (items.length === held.length && items.every((item, place) => Object.is(item, held[place])) ? held : items) as Value
  }
  if (isPlainObject(held) && isPlainObject(value)) {
    const fields: Record<PropertyKey, unknown> = {}
    const names = Object.keys(value)
    let isSame = names.length === Object.keys(held).length
    for (const name of names) {
      fields[name] = share(held[name], value[name])
      isSame &&= name in held && Object.is(fields[name], held[name])
    }
    return (isSame ? held : fields) as Value
  }
  return value
}

/** A new item moves the others on: they are then found by what they say. */
function shareItems(held: unknown[], items: unknown[]) {
  const shared = items.map((item, place) => share(held[place], item))
  if (shared.every((item, place) => place >= held.length || Object.is(item, held[place]))) return shared
  const known = new Set(held)
  const byText = new Map(held.map((other) => [JSON.stringify(other), other]))
  return items.map((item, place) => {
    if (known.has(item)) return item
    return known.has(shared[place]) ? shared[place] : (byText.get(JSON.stringify(item)) ?? shared[place])
  })
}
