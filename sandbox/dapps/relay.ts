import type { IncomingMessage } from 'node:http'
import type { Duplex } from 'node:stream'
import { setTimeout as pause } from 'node:timers/promises'
import { type WebSocket, WebSocketServer } from 'ws'
import type { Steering } from '../steering.ts'

type Params = Record<string, any>
/** What waits for whoever listens to a topic. It is encrypted: the relay only passes it on. */
type Message = { topic: string; message: string; tag: number; at: number; until: number; from: string; seen: Set<string> }
/** One line to a wallet or a dapp. The client keeps its name when it comes back on a new one. */
type Line = { socket: WebSocket; client: string; sent: Map<number, Message> }

/** A client without a browser's WebSocket hangs up after 35 s of silence. */
const BEAT_MS = 20_000

/**
 * Carries the messages between wallets and dapps, and keeps them for those who are away. It is steered like a chain's node:
 * `relay/irn_publish`.
 */
export class Relay {
  private server = new WebSocketServer({ noServer: true })
  private lines = new Set<Line>()
  private listeners = new Map<string, Set<Line>>()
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
      const line: Line = { socket: opened, client: String(iss), sent: new Map() }
      this.lines.add(line)
      const beat = setInterval(() => opened.ping(), BEAT_MS)
      opened.on('error', () => opened.terminate())
      opened.on('close', () => {
        clearInterval(beat)
        this.lines.delete(line)
        for (const all of this.listeners.values()) all.delete(line)
      })
      opened.on('message', (data) => void this.hear(line, JSON.parse((data as Buffer).toString())))
    })
  }

  /** Forgets all messages. Whoever is there has to come again. */
  reset() {
    this.kept.clear()
    for (const { socket } of this.lines) socket.terminate()
  }

  private async hear(line: Line, { id, method, params }: { id: number; method?: string; params: Params }) {
    if (!method) return void line.sent.get(id)?.seen.add(line.client) // The receipt of a message.
    const { delay, drop } = this.steering.meet({ method: 'POST', path: `relay/${method}`, params, headers: {} })
    if (delay) await pause(delay)
    if (drop) return line.socket.terminate()
    const result = this.answer(line, method, params)
    const answer = result ? { result } : { error: { code: -32601, message: 'Method not found' } }
    line.socket.send(JSON.stringify({ id, jsonrpc: '2.0', ...answer }))
    if (/^irn_(batchS|s)ubscribe$/.test(method)) for (const topic of params.topics ?? [params.topic]) this.catchUp(line, topic)
    return undefined
  }

  private answer(line: Line, method: string, params: Params): unknown {
    switch (method) {
      case 'irn_publish':
        return this.publish(line, params.topic, params.message, params)
      case 'irn_subscribe':
        return this.listen(line, params.topic)
      case 'irn_batchSubscribe':
        return params.topics.map((topic: string) => this.listen(line, topic))
      case 'irn_unsubscribe':
        this.listeners.get(params.topic)?.delete(line)
        return true
      // These two listen to the topic on which their answer will come.
      case 'wc_proposeSession':
        this.listen(line, params.pairingTopic)
        return this.publish(line, params.pairingTopic, params.sessionProposal, { ttl: params.ttl, tag: 1100 })
      case 'wc_approveSession':
        this.listen(line, params.sessionTopic)
        this.publish(line, params.pairingTopic, params.sessionProposalResponse, { ttl: params.ttl, tag: 1101 })
        return this.publish(line, params.sessionTopic, params.sessionSettlementRequest, { ttl: params.ttl, tag: 1102 })
      default:
        return undefined
    }
  }

  private listen(line: Line, topic: string) {
    this.listeners.set(topic, (this.listeners.get(topic) ?? new Set()).add(line))
    return true
  }

  private publish(line: Line, topic: string, text: string, { ttl, tag }: Params) {
    const at = Date.now()
    const message = { topic, message: text, tag, at, until: at + ttl * 1000, from: line.client, seen: new Set<string>() }
    this.kept.set(topic, [...(this.kept.get(topic) ?? []), message])
    for (const other of this.listeners.get(topic) ?? []) if (other !== line) this.pass(other, message)
    return true
  }

  private catchUp(line: Line, topic: string) {
    for (const message of this.kept.get(topic) ?? []) {
      if (message.from !== line.client && message.until > Date.now() && !message.seen.has(line.client)) this.pass(line, message)
    }
  }

  private pass(line: Line, message: Message) {
    const { topic, message: text, tag, at } = message
    const id = ++this.lastId
    line.sent.set(id, message)
    // Without an attestation the receiver asks nobody whether the dapp's address is true.
    const data = { topic, message: text, publishedAt: at, tag, attestation: '' }
    line.socket.send(JSON.stringify({ id, jsonrpc: '2.0', method: 'irn_subscription', params: { id: topic, data } }))
  }
}
