import type { Dapps } from './Dapps'

type Services = {
  start: () => Promise<Dapps>
  /** Says that it may take a moment, until the given function is called. */
  showProgress: () => () => void
  /** The user has wanted a connection, and there can be none. */
  tellFailure: (error: unknown) => void
}
let services: Services
let running: Promise<Dapps> | undefined

/** Called once at the start of the app. What it brings is large, and comes when somebody first wants it. */
export const offerDapps = (offered: Services) => void (services = offered)

/** The one manager of the connections with dapps. A start that has failed is tried again by the next who asks. */
export function dapps() {
  running ??= services.start().catch((error: unknown) => {
    running = undefined
    throw error
  })
  return running
}

/** Takes up the connection that a link or a QR code offers. The user hears of every failure. */
export async function connectDapp(...how: Parameters<Dapps['connect']>) {
  const end = services.showProgress()
  const manager = await dapps().catch(services.tellFailure)
  await manager?.connect(...how)
  end()
}
