import { attempt } from 'es-toolkit'
import type { AppState } from '@/platform/appState.types'
import type { KeyValueStore } from '@/platform/keyValueStore.types'

/** What a site has asked. The topic is that of its connection, until it has been answered well. */
type Suspect = { id: number; topic?: string }

const SUSPECTS = 'wc2suspects'
/** None of them waits for an answer any more. */
const MOST = 50

export type SuspectServices = {
  store: Pick<KeyValueStore, 'getString' | 'set'>
  watchActive: AppState['watch']
}

/** Remembers over a restart which questions the app has died of, whatever was wrong with them: nobody must be able to keep it shut. */
export class Suspects {
  private services: SuspectServices
  private deadly: Suspect[]

  constructor(services: SuspectServices) {
    this.services = services
    const [, saved] = attempt((): unknown => JSON.parse(services.store.getString(SUSPECTS) ?? '[]'))
    this.deadly = (Array.isArray(saved) ? saved : []).filter((one) => typeof one?.id === 'number').slice(-MOST)
  }

  isDeadly(id: number) {
    return this.deadly.some((one) => one.id === id)
  }

  /** The connections that have killed the app twice, and have given the user nothing since. */
  get deadlyTopics() {
    const topics = this.deadly.flatMap(({ topic }) => topic ?? [])
    return topics.filter((topic, place) => topics.indexOf(topic) === place && topics.lastIndexOf(topic) > place)
  }

  /**
   * To be called before anybody looks at the question: it is to blame if the app dies, until the given function is called. But for
   * the time that the app is away: whoever ends an app that is alive has left it before. Fails when that cannot be noted.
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

  /** The user got from this connection what he wanted. */
  clear(topic: string) {
    this.deadly = this.deadly.map((one) => (one.topic === topic ? { id: one.id } : one))
  }

  private save(suspects: Suspect[]) {
    this.services.store.set(SUSPECTS, JSON.stringify(suspects))
  }
}
