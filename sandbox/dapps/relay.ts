import type { IncomingMessage } from 'node:http'
import type { Duplex } from 'node:stream'
import { setTimeout as pause } from 'node:timers/promises'
import { type WebSocket, WebSocketServer } from 'ws'
import type { Steering } from '../steering.ts'

type Params = Record<string, any>
/** A message to all clients that listen to its topic. It is encrypted, so the relay cannot read it. */
type Message = { topic: string; message: string; tag: number; at: number; until: number; from: string; seen: Set<string> }
/** A connection to a wallet or a dapp. When a client reconnects, `client` stays the same. */
type Connection = { socket: WebSocket; client: string; sent: Map<number, Message> }

/** Clients outside a browser disconnect after 35 seconds without a ping. */
const BEAT_MS = 20_000

/**
 * Passes messages between wallets and dapps, and keeps them for clients that are offline. Rules for its answers have paths like
 * `relay/irn_publish`.
 */
export class Relay {
  private server = new WebSocketServer({ noServer: true })
  private connections = new Set<Connection>()
  private listeners = new Map<string, Set<Connection>>()
  private kept = new Map<string, Message[]>()
  private lastId = Date.now() * 1000
  private steering: Pick<Steering, 'meet'>

  constructor(steering: Relay['steering']) {
    this.steering = steering
  }

  take(request: IncomingMessage, socket: Duplex, head: Buffer) {
    this.server.handleUpgrade(request, socket, head, (opened) => {
      const token = new URL(`http://sandbox${request.url}`).searchParams.get('auth') ?? ''
      const { iss } = JSON.parse(Buffer.from(token.split('.')[1] ?? 'e30', 'base64url').toString())
      const connection: Connection = { socket: opened, client: String(iss), sent: new Map() }
      this.connections.add(connection)
      const beat = setInterval(() => opened.ping(), BEAT_MS)
      opened.on('error', () => opened.terminate())
      opened.on('close', () => {
        clearInterval(beat)
        this.connections.delete(connection)
        for (const all of this.listeners.values()) all.delete(connection)
      })
      opened.on('message', (data) => void this.receive(connection, JSON.parse((data as Buffer).toString())))
    })
  }

  /** Deletes all messages and closes all connections. The clients then reconnect. */
  reset() {
    this.kept.clear()
    for (const { socket } of this.connections) socket.terminate()
  }

  private async receive(connection: Connection, { id, method, params }: { id: number; method?: string; params: Params }) {
    if (!method) return void connection.sent.get(id)?.seen.add(connection.client) // The client confirms a message.
    const { delay, drop } = this.steering.meet({ method: 'POST', path: `relay/${method}`, params, headers: {} })
    if (delay) await pause(delay)
    if (drop) return connection.socket.terminate()
    const result = this.answer(connection, method, params)
    const answer = result ? { result } : { error: { code: -32601, message: 'Method not found' } }
    connection.socket.send(JSON.stringify({ id, jsonrpc: '2.0', ...answer }))
    if (/^irn_(batchS|s)ubscribe$/.test(method))
      for (const topic of params.topics ?? [params.topic]) this.catchUp(connection, topic)
    return undefined
  }

  private answer(connection: Connection, method: string, params: Params): unknown {
    switch (method) {
      case 'irn_publish':
        return this.publish(connection, params.topic, params.message, params)
      case 'irn_subscribe':
        return this.listen(connection, params.topic)
      case 'irn_batchSubscribe':
        return params.topics.map((topic: string) => this.listen(connection, topic))
      case 'irn_unsubscribe':
        this.listeners.get(params.topic)?.delete(connection)
        return true
      // The next two also subscribe the client to the topic of the answer.
      case 'wc_proposeSession':
        this.listen(connection, params.pairingTopic)
        return this.publish(connection, params.pairingTopic, params.sessionProposal, { ttl: params.ttl, tag: 1100 })
      case 'wc_approveSession':
        this.listen(connection, params.sessionTopic)
        this.publish(connection, params.pairingTopic, params.sessionProposalResponse, { ttl: params.ttl, tag: 1101 })
        return this.publish(connection, params.sessionTopic, params.sessionSettlementRequest, { ttl: params.ttl, tag: 1102 })
      default:
        return undefined
    }
  }

  private listen(connection: Connection, topic: string) {
    this.listeners.set(topic, (this.listeners.get(topic) ?? new Set()).add(connection))
    return true
  }

  private publish(connection: Connection, topic: string, text: string, { ttl, tag }: Params) {
    const at = Date.now()
    const message = { topic, message: text, tag, at, until: at + ttl * 1000, from: connection.client, seen: new Set<string>() }
    this.kept.set(topic, [...(this.kept.get(topic) ?? []), message])
    for (const other of this.listeners.get(topic) ?? []) if (other !== connection) this.pass(other, message)
    return true
  }

  private catchUp(connection: Connection, topic: string) {
    for (const message of this.kept.get(topic) ?? []) {
      if (message.from !== connection.client && message.until > Date.now() && !message.seen.has(connection.client))
        this.pass(connection, message)
    }
  }

  private pass(connection: Connection, message: Message) {
    const { topic, message: text, tag, at } = message
    const id = ++this.lastId
    connection.sent.set(id, message)
    // With an empty attestation, the client library does not try to verify the dapp's URL online.
    const data = { topic, message: text, publishedAt: at, tag, attestation: '' }
    connection.socket.send(JSON.stringify({ id, jsonrpc: '2.0', method: 'irn_subscription', params: { id: topic, data } }))
  }
}
