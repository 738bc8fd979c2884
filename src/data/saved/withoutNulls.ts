/**
 * A saved record without the fields and items that are null, however deep: in JSON a number that was none, and what an earlier
 * version has forgotten, became that. What is missing takes its default; a null would stand in its place.
 */
export function withoutNulls<Value>(value: Value): Value {
  if (Array.isArray(value)) return value.filter((item) => item !== null).map(withoutNulls) as Value
  if (typeof value !== 'object' || value === null) return value
  const held: Record<string, unknown> = {}
  for (const name in value) if (value[name] !== null) held[name] = withoutNulls(value[name])
  return held as Value
}
