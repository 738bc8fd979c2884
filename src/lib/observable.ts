import { debounce } from 'es-toolkit'

const BURST_MS = 300

/** A record that is never changed in place: each change makes a new one and tells the listeners. */
export class Observable<Value extends object> {
  private current: Readonly<Value>
  private listeners = new Set<(value: Readonly<Value>) => void>()
  private tellSoon = debounce(() => this.tell(), BURST_MS)

  constructor(value: Value) {
    this.current = value
  }

  get value() {
    return this.current
  }

  update(change: Partial<Value>) {
    this.current = { ...this.current, ...change }
    this.tell()
  }

  /** Changes the value at once, but calls the listeners only when a burst of changes is over. */
  updateQuietly(change: Partial<Value>) {
    this.current = { ...this.current, ...change }
    this.tellSoon()
  }

  /** Returns the function that unsubscribes. */
  subscribe(listener: (value: Readonly<Value>) => void) {
    this.listeners.add(listener)
    return () => void this.listeners.delete(listener)
  }

  private tell() {
    this.tellSoon.cancel() // The listeners are called now, so the call that `updateQuietly` has planned is not needed.
    for (const listener of this.listeners) listener(this.current)
  }
}
