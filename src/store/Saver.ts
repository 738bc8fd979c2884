import { debounce } from 'es-toolkit'

const PAUSE_MS = 1000

/**
 * Debounced saving: saves the latest value once no other has been set for a while. Saves run one after another, so that an older
 * value never overwrites a newer one.
 */
export class Saver<Value> {
  private save: (value: Value) => Promise<unknown>
  private next?: { value: Value }
  private isDue = false
  private isSaving = false
  private saveSoon = debounce(() => {
    this.isDue = true
    void this.run()
  }, PAUSE_MS)

  constructor(save: (value: Value) => Promise<unknown>) {
    this.save = save
  }

  set(value: Value) {
    this.next = { value }
    this.saveSoon()
  }

  private async run() {
    if (this.isSaving) return
    this.isSaving = true
    while (this.isDue && this.next) {
      const { value } = this.next
      this.next = undefined
      this.isDue = false
      await this.save(value)
    }
    this.isSaving = false
  }
}
