type Listener<Events, Name extends keyof Events> = (payload: Events[Name]) => void

/** Tells listeners of events, at once and in the order in which they came. `Events` has the payload of each name. */
export class Emitter<Events extends object> {
  private listeners = new Map<keyof Events, Set<(payload: never) => void>>()
  private onFailure: (error: unknown) => void

  /** A listener that fails holds up neither the others nor whoever tells of the event; `onFailure` hears of it. */
  constructor(onFailure: (error: unknown) => void) {
    this.onFailure = onFailure
  }

  /** Answers the function that ends it. */
  on<Name extends keyof Events>(name: Name, listener: Listener<Events, Name>) {
    const listeners = this.listeners.get(name) ?? new Set()
    this.listeners.set(name, listeners.add(listener))
    return () => {
      listeners.delete(listener)
      if (!listeners.size && this.listeners.get(name) === listeners) this.listeners.delete(name)
    }
  }

  once<Name extends keyof Events>(name: Name, listener: Listener<Events, Name>) {
    const end = this.on(name, (payload) => {
      end()
      listener(payload)
    })
    return end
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
