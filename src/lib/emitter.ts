type Listener<Events, Name extends keyof Events> = (payload: Events[Name]) => void

/**
 * A synchronous event emitter, which calls the listeners in the order in which they were added. `Events` has the payload of each
 * event name.
 */
export class Emitter<Events extends object> {
  private listeners = new Map<keyof Events, Set<(payload: never) => void>>()
  private onFailure: (error: unknown) => void

  /** `onFailure` is called with whatever a listener throws. The other listeners are still called, and `emit` does not throw. */
  constructor(onFailure: (error: unknown) => void) {
    this.onFailure = onFailure
  }

  /** Returns the function that unsubscribes. */
  on<Name extends keyof Events>(name: Name, listener: Listener<Events, Name>) {
    const listeners = this.listeners.get(name) ?? new Set()
    this.listeners.set(name, listeners.add(listener))
    return () => {
      listeners.delete(listener)
      if (!listeners.size && this.listeners.get(name) === listeners) this.listeners.delete(name)
    }
  }

  once<Name extends keyof Events>(name: Name, listener: Listener<Events, Name>) {
    const unsubscribe = this.on(name, (payload) => {
      unsubscribe()
      listener(payload)
    })
    return unsubscribe
  }

  emit<Name extends keyof Events>(name: Name, payload: Events[Name]) {
    for (const listener of Array.from(this.listeners.get(name) ?? []) as Listener<Events, Name>[]) {
      try {
        listener(payload)
      } catch (error) {
        this.onFailure(error)
      }
    }
  }
}
