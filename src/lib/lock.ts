import { Mutex } from 'es-toolkit'

/** Lets one piece of work run at a time, in the order in which they came. It is free again however the work ends. */
export class Lock {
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
