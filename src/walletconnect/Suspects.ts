import { attempt } from 'es-toolkit'
import type { AppState } from '@/platform/appState.types'
import type { KeyValueStore } from '@/platform/keyValueStore.types'

/**
 * A request that was open when the app died. `topic` is that of its session, and is removed when the user accepts another request
 * of the session.
 */
type Suspect = { id: number; topic?: string }

const SUSPECTS = 'wc2suspects'
/** How many requests are remembered. Older ones have expired. */
const MOST = 50

export type SuspectServices = {
  store: Pick<KeyValueStore, 'getString' | 'set'>
  watchActive: AppState['watch']
}

/** Remembers which requests were open when the app crashed, so that no dapp can crash it again at each start. */
export class Suspects {
  private services: SuspectServices
  private deadly: Suspect[]

  constructor(services: SuspectServices) {
    this.services = services
    const [, saved] = attempt((): unknown => JSON.parse(services.store.getString(SUSPECTS) ?? '[]'))
    this.deadly = (Array.isArray(saved) ? saved : []).filter((suspect) => typeof suspect?.id === 'number').slice(-MOST)
  }

  isDeadly(id: number) {
    return this.deadly.some((suspect) => suspect.id === id)
  }

  /**
   * The topics of sessions that are ended at the start of the app: it died during two of their requests, and the user has
   * accepted none since.
   */
  get deadlyTopics() {
    const topics = this.deadly.flatMap(({ topic }) => topic ?? [])
    return topics.filter((topic, index) => topics.indexOf(topic) === index && topics.lastIndexOf(topic) > index)
  }

  /**
   * Call this before the request is read. Until the returned function is called, the request is blamed if the app dies in the
   * foreground. In the background the user or the system may end a healthy app. Throws when this cannot be saved.
   */
  watch(suspect: Suspect) {
    const note = (isActive: boolean) => this.save(isActive ? [...this.deadly, suspect] : this.deadly)
    let failure: Error | null = null
    const unwatch = this.services.watchActive((isActive) => void ([failure] = attempt<void, Error>(() => note(isActive))))
    const end = () => {
      unwatch()
      attempt(() => note(false))
    }
    if (!failure) return end
    end()
    throw new Error('The phone has no space left.')
  }

  /** The user accepted a request of this session, so earlier crashes no longer count against it. */
  clear(topic: string) {
    this.deadly = this.deadly.map((suspect) => (suspect.topic === topic ? { id: suspect.id } : suspect))
  }

  private save(suspects: Suspect[]) {
    this.services.store.set(SUSPECTS, JSON.stringify(suspects))
  }
}
