import type { OnchainSignal } from '@/data/signals/records'
import type { Graph } from './world/graphs.ts'
import type { Picture } from './world/pictures.ts'
import type { User } from './world/users.ts'
import type { Watcher } from './world/watchers.ts'

/** All that the outside world remembers, as plain records. Each domain of paths adds its own piece; a reset makes it anew. */
export const newWorld = () => ({
  /** How far the server's clock is ahead of this machine's, in seconds. */
  clockOffset: 0,
  /** The time of this machine, in seconds, at which the server's clock was stopped. */
  stoppedAt: undefined as number | undefined,
  /** When this world began, in Unix seconds. */
  start: Math.floor(Date.now() / 1000),
  /** Addresses that get coins, tokens and an NFT, on every chain that they fit, before a node answers again. */
  newcomers: [] as string[],
  users: [] as User[],
  /** Whose an access token is, and until when (seconds). */
  tokens: {} as Record<string, { uid: number; expiry: number }>,
  lastTxnId: 0,
  /** By name. What has no bytes yet waits for them. */
  pictures: {} as Record<string, Picture>,
  /** Codes that confirm an e-mail address: the one of a profile, or one that gets alerts. */
  mails: [] as { to: string; uid: number; code: string; isUsed: boolean; isForAlerts?: boolean }[],
  /** Newest first. They are written when somebody asks for them. */
  signals: [] as OnchainSignal[],
  /** By id. Those of others are there once somebody has asked for graphs. */
  graphs: {} as Record<number, Graph>,
  /** By user id. */
  watchers: {} as Record<number, Watcher>,
})
export type World = ReturnType<typeof newWorld>

/** The server's time in Unix seconds. */
export const serverTime = (world: World) => Math.floor((world.stoppedAt ?? Date.now() / 1000) + world.clockOffset)
