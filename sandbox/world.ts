import type { OnchainSignal } from '@/data/signals/records'
import type { Graph } from './world/graphs.ts'
import type { Picture } from './world/pictures.ts'
import type { User } from './world/users.ts'
import type { Watcher } from './world/watchers.ts'

/** The state of the sandbox, as plain records. A reset replaces it. */
export const newWorld = () => ({
  /** How far the server's clock is ahead of this machine's, in seconds. */
  clockOffset: 0,
  /** The time of this machine, in seconds, at which the server's clock was stopped. */
  stoppedAt: undefined as number | undefined,
  /** When this world began, in Unix seconds. */
  start: Math.floor(Date.now() / 1000),
  /** New addresses. Before a node answers its next call, they get coins, tokens and an NFT on every chain where they are valid. */
  newAddresses: [] as string[],
  users: [] as User[],
  /** By access token: its user, and when it expires in Unix seconds. */
  tokens: {} as Record<string, { uid: number; expiry: number }>,
  lastTxnId: 0,
  /** By name. A picture has no bytes until it is uploaded. */
  pictures: {} as Record<string, Picture>,
  /** Mails with a code that confirms an e-mail address: that of a profile, or one for alerts. */
  mails: [] as { to: string; uid: number; code: string; isUsed: boolean; isForAlerts?: boolean }[],
  /** Newest first. New ones are added when a request needs the list. */
  signals: [] as OnchainSignal[],
  /** By id. The graphs of other users are added when a request first needs them. */
  graphs: {} as Record<number, Graph>,
  /** By user id. */
  watchers: {} as Record<number, Watcher>,
})
export type World = ReturnType<typeof newWorld>

/** The server's time in Unix seconds. */
export const serverTime = (world: World) => Math.floor((world.stoppedAt ?? Date.now() / 1000) + world.clockOffset)
