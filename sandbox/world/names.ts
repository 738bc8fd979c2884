import type { Caller } from '../backend/domain.ts'
import type { World } from '../world.ts'
import type { Move } from './moves.ts'
import { type Entity, known, type Party } from './people.ts'
import { visitorOf } from './users.ts'
import { watcherOf } from './watchers.ts'

/** Addresses and entities with the names that the caller has given them. They replace the service's own names. */
export function namesOf(world: World, caller: Caller) {
  const user = visitorOf(world, caller)
  const { labels, entities } = user ? watcherOf(world, user) : { labels: [], entities: [] }
  const byAddress = new Map(labels.map((label) => [label.address.toLowerCase(), label]))

  const named = (party: Party): Party => {
    const label = byAddress.get(party.address.toLowerCase())
    return label ? { ...party, name: label.name } : party
  }
  const partyOf = (address: string) =>
    named(known.get(address.toLowerCase()) ?? { address: address.toLowerCase(), name: '', logo: '', kind: '' })
  const groups = entities.map(({ label_ids, ...entity }): Entity => {
    const parties = label_ids.flatMap((id) => {
      const own = labels.find(({ label_id }) => label_id === id)
      if (own) return { ...partyOf(own.address), label_id: id }
      return Array.from(known.values()).find(({ label_id }) => label_id === id) ?? []
    })
    return { ...entity, kind: '', logo: '', parties }
  })
  return {
    addresses: labels.map(({ address }) => partyOf(address)),
    entities: groups,
    partyOf,
    /** The move with the caller's own names. */
    withNames: (move: Move): Move => ({ ...move, who: named(move.who), venue: named(move.venue) }),
  }
}
