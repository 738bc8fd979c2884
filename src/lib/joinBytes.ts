/** One after the other, in one piece. */
export function joinBytes(parts: Uint8Array[]) {
  const joined = new Uint8Array(parts.reduce((sum, part) => sum + part.length, 0))
  parts.reduce((place, part) => (joined.set(part, place), place + part.length), 0)
  return joined
}
