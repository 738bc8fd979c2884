import { Mutex } from 'es-toolkit'

/** A mutex: runs one async function at a time, in the order of the calls. It is released even when the function throws. */
export class AsyncLock {
  private mutex = new Mutex()

  async run<Result>(work: () => Promise<Result>) {
    await this.mutex.acquire()
    try {
      return await work()
    } finally {
      this.mutex.release()
    }
  }
}
