import type { Dapps } from './Dapps'

type Services = {
  start: () => Promise<Dapps>
  /** Tells the user that connecting may take a moment. The returned function removes the message. */
  showProgress: () => () => void
  /** Tells the user that the code for dapps could not be started. */
  tellFailure: (error: unknown) => void
}
let services: Services
let running: Promise<Dapps> | undefined

/** Called once at the start of the app. The code for dapps is large, so it is loaded when it is first needed. */
export const offerDapps = (offered: Services) => void (services = offered)

/** The manager of the connections with dapps, which the first call starts. If that fails, the next call tries again. */
export function dapps() {
  running ??= services.start().catch((error: unknown) => {
    running = undefined
    throw error
  })
  return running
}

/** Connects to the dapp that a link or a QR code belongs to. Tells the user about every failure. */
export async function connectDapp(...how: Parameters<Dapps['connect']>) {
  const end = services.showProgress()
  const manager = await dapps().catch(services.tellFailure)
  await manager?.connect(...how)
  end()
}
