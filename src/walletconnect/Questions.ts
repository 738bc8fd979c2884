import { Lock } from '@/lib/lock'

/** The answer of a user who does not want to, or who was not there in time. */
export class Refusal extends Error {}

/** Dapps ask one after another: the next question waits until the user has done with the one before. */
export class Questions {
  private turn = new Lock()
  private open = new Map<number, { topic: string; control: AbortController }>()
  private heard = new Set<number>()

  /** Says whether the question is new. The client tells some twice. */
  isNew(id: number) {
    return !this.heard.has(id) && Boolean(this.heard.add(id))
  }

  /** Asks when it is the question's turn. Whoever shows it closes it at the signal, which counts as a refusal. */
  async ask<Answer>({ id, topic }: { id: number; topic: string }, question: (signal: AbortSignal) => Promise<Answer>) {
    const control = new AbortController()
    this.open.set(id, { topic, control })
    try {
      return await this.turn.run(() => {
        if (control.signal.aborted) throw new Refusal()
        return question(control.signal)
      })
    } finally {
      this.open.delete(id)
    }
  }

  /** Whether nobody is being asked, or about to be. */
  get areAnswered() {
    return this.open.size === 0
  }

  /** The user is no longer asked, whether the question waits or is on the screen. */
  withdraw(isMeant: (id: number, topic: string) => boolean) {
    for (const [id, { topic, control }] of this.open) if (isMeant(id, topic)) control.abort()
  }
}
