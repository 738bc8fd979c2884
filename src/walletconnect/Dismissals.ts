import { delay } from 'es-toolkit'
import { LIMIT_MS } from './incoming'
import { type Questions, Refusal } from './Questions'
import type { Site } from './requests'

/** How often to check whether all answers have been sent. */
const ANSWERED_MS = 100

type Services = {
  questions: Questions
  /** Whether a request or proposal of this topic has no answer yet. */
  isWaiting: (topic: string) => boolean
  /** Ends the session, or the pairing if there is no session yet. Tells the user when that fails. */
  end: (topic: string) => Promise<unknown>
}

/** Lets the user refuse everything a dapp asks, or end its connection, when it does not stop asking. */
export class Dismissals {
  private services: Services
  /** The topics of the sessions and pairings that are being ended. Their requests no longer reach the user. */
  private dismissed = new Set<string>()

  constructor(services: Services) {
    this.services = services
  }

  /** If the user has refused a dapp several times, lets them refuse everything or end its connection. */
  withDismissal(site: Site, topic: string, isInsistent: boolean): Site {
    if (this.dismissed.has(topic)) throw new Refusal()
    if (!isInsistent) return site
    return { ...site, dismissal: { refuseAll: () => this.refuseAll(topic), end: () => void this.dismiss(topic) } }
  }

  /** Refuses all open requests before the connection ends. New ones no longer reach the user. */
  async dismiss(topic: string) {
    const { isWaiting, end } = this.services
    this.dismissed.add(topic)
    this.refuseAll(topic)
    for (let waited = 0; isWaiting(topic) && waited < LIMIT_MS; waited += ANSWERED_MS) await delay(ANSWERED_MS)
    await end(topic)
  }

  private refuseAll(topic: string) {
    this.services.questions.withdraw((_, asking) => asking === topic)
  }
}
