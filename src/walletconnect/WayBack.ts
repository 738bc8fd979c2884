import type { KeyValueStore } from '@/platform/keyValueStore.types'

/** The pairings that were started by a link in another app. Earlier versions used the same key and format. */
const FROM_LINKS = 'wc2sessions_deeplink'

export type WayBackServices = {
  store: Pick<KeyValueStore, 'getString' | 'set'>
  /** Takes the user back to the app that opened this one. */
  goBack: () => void
  reportError: (error: unknown) => void
}

/** After the answer, takes the user back to the app whose link opened the connection. Survives a restart. */
export class WayBack {
  private services: WayBackServices
  private fromLinks: Record<string, object>

  constructor(services: WayBackServices) {
    this.services = services
    this.fromLinks = this.read()
  }

  note(pairingTopic: string, isFromApp: boolean) {
    if (Object.hasOwn(this.fromLinks, pairingTopic) === isFromApp) return
    const { [pairingTopic]: _, ...others } = this.fromLinks
    this.keep(isFromApp ? { ...others, [pairingTopic]: { origin: 'deeplink' } } : others)
  }

  forgetAll() {
    this.keep({})
  }

  returnFrom(pairingTopic: string) {
    if (Object.hasOwn(this.fromLinks, pairingTopic)) this.services.goBack()
  }

  private read(): Record<string, object> {
    try {
      return JSON.parse(this.services.store.getString(FROM_LINKS) ?? '{}') ?? {}
    } catch (error) {
      this.services.reportError(error)
      return {}
    }
  }

  private keep(fromLinks: Record<string, object>) {
    this.fromLinks = fromLinks
    this.services.store.set(FROM_LINKS, JSON.stringify(fromLinks))
  }
}
