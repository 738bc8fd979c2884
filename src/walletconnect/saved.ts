import { attempt, pickBy } from 'es-toolkit'
import type { KeyValueStore } from '@/platform/keyValueStore.types'

// The client for dapps saves its data under keys with these prefixes.
const CLIENT = 'wc@2:client:0.3//'
const CORE = 'wc@2:core:0.3//'

/**
 * Whether a dapp is connected, or waits for the user to accept its connection. Only then is the client needed at the start of the
 * app.
 */
export const hasSavedDapps = (store: Pick<KeyValueStore, 'getString'>) =>
  ['session', 'proposal'].some((name) => (store.getString(CLIENT + name) ?? '[]') !== '[]')

/** How long a link can be used, and sessions can be proposed on it. */
const LINK_S = 300

type Session = { topic: string; pairingTopic?: string; self: { publicKey: string } }
type Pairing = { topic: string; expiry: number }
type Question = { id: number; topic: string; pairingTopic?: string }
type Message = { id: number; topic: string; request: { method: string } }

/**
 * Call this before the client opens. Otherwise the client would stay subscribed to all topics it has ever used, and keep their
 * messages, although the user can neither see these connections nor end them.
 */
export function forgetLeftovers(store: Pick<KeyValueStore, 'getString' | 'set'>) {
  /** Filters a saved list by its entries, or a saved record by its keys. */
  function keep<Entry>(key: string, isKept: (entry: Entry) => boolean): Entry[] {
    const text = store.getString(key) ?? '[]'
    const saved = JSON.parse(text)
    const kept = Array.isArray(saved) ? saved.filter(isKept) : pickBy(saved, (_, name) => isKept(name as Entry))
    const left = JSON.stringify(kept)
    if (left.length < text.length) store.set(key, left)
    return kept as Entry[]
  }

  // Damaged data stays as it is, so that no dapp loses its connection.
  attempt(() => {
    const nowS = Date.now() / 1000
    const sessions = keep<Session>(`${CLIENT}session`, () => true)
    const connected = new Set(sessions.map(({ topic }) => topic))
    const paired = new Set(sessions.map(({ pairingTopic }) => pairingTopic))
    // Earlier versions kept unused pairings for as long as their links asked. Drop these, but keep the pairings of connected
    // dapps.
    const isOpen = ({ topic, expiry }: Pairing) => expiry > nowS && (paired.has(topic) || expiry <= nowS + LINK_S)
    const links = new Set(keep(`${CORE}pairing`, isOpen).map(({ topic }) => topic))
    const isKnown = (topic: string) => connected.has(topic) || links.has(topic)

    const questions = [
      ...keep<Question>(`${CLIENT}request`, ({ topic }) => connected.has(topic)),
      ...keep<Question>(`${CLIENT}proposal`, ({ id, pairingTopic }) => Number.isSafeInteger(id) && links.has(pairingTopic!)),
    ]
    const open = new Set(questions.map(({ id }) => id))
    // A late answer to one of the wallet's own requests only matters if it settles a session. Other requests can be dropped.
    const isAwaited = ({ id, request }: Message) => open.has(id) || request.method === 'wc_sessionSettle'
    keep<Message>(`${CORE}history`, (message) => isKnown(message.topic) && isAwaited(message))

    keep<{ topic: string }>(`${CORE}subscription`, ({ topic }) => isKnown(topic))
    const targets = new Set([...connected, ...links].map((topic) => `topic:${topic}`).concat([...open].map((id) => `id:${id}`)))
    keep<{ target: string }>(`${CORE}expirer`, ({ target }) => targets.has(target))
    for (const name of ['messages', 'messages_withoutClientAck']) keep(CORE + name, isKnown)
    const keys = new Set(['client_ed25519_seed', ...sessions.map(({ self }) => self.publicKey)])
    keep<string>(`${CORE}keychain`, (name) => keys.has(name) || isKnown(name))
  })
}
