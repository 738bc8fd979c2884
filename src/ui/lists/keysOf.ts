/**
 * A unique key for each record. If several share an identity, such as tokens with the same symbol, the later ones get a number.
 * Unlike indexes, the keys stay the same when the list is sorted or grows.
 */
export function keysOf<Item>(items: readonly Item[], identityOf: (item: Item) => string) {
  const counts = new Map<string, number>()
  return items.map((item) => {
    const identity = identityOf(item)
    const earlier = counts.get(identity) ?? 0
    counts.set(identity, earlier + 1)
    return earlier ? `${identity} ${earlier + 1}` : identity
  })
}
