import { delay } from 'es-toolkit'
import { LIMIT_MS } from './incoming'
import { type Questions, Refusal } from './Questions'
import type { Site } from './requests'

/** An answer is on its way for about as long. */
const ANSWERED_MS = 100

type Services = {
  questions: Questions
  /** Whether anything that was asked there has no answer yet. */
  isWaiting: (topic: string) => boolean
  /** Ends the session, or the pairing that has not come to one. Tells the user when that fails. */
  end: (topic: string) => Promise<unknown>
}

/** The connections that their user is rid of, since their sites do not stop asking. */
export class Dismissals {
  private services: Services
  /** The topics of sessions and pairings. */
  private dismissed = new Set<string>()

  constructor(services: Services) {
    this.services = services
  }

  /** The site as it asks: one that has been refused several times already comes with the ways to be rid of it. */
  whoAsks(site: Site, topic: string, isInsistent: boolean): Site {
    if (this.dismissed.has(topic)) throw new Refusal()
    if (!isInsistent) return site
    return { ...site, dismissal: { refuseAll: () => this.refuseAll(topic), end: () => void this.dismiss(topic) } }
  }

  /** Whatever the site has asked gets its answer before the connection ends. Nothing else that it asks reaches the user. */
  async dismiss(topic: string) {
    const { isWaiting, end } = this.services
    this.dismissed.add(topic)
    this.refuseAll(topic)
    for (let waited = 0; isWaiting(topic) && waited < LIMIT_MS; waited += ANSWERED_MS) await delay(ANSWERED_MS)
    await end(topic)
  }

  private refuseAll(topic: string) {
    this.services.questions.withdraw((_, of) => of === topic)
  }
}
