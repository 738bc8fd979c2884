import { device } from '@/platform/device'
import { settings } from './settings'

/** The development flavour is the build whose application id ends with the piece "dev". */
export const isDev = device.applicationId.split('.').at(-1) === 'dev'

/** A host of the settings may be a whole origin, as that of a sandbox on this machine is. */
const origin = (host: string) => (host.includes('://') ? host : `https://${host}`)

export const apiUrl = `${origin(isDev ? settings.TEST_API_HOST : settings.API_HOST)}/api`

/** The web platform: chart and graph pages in frames, and the links that people share. Ends with a slash. */
export const PLATFORM_URL = `${origin(isDev ? settings.TEST_PLATFORM_HOST : settings.PLATFORM_HOST)}/`

/** Its pages may lead on to each other, as from an address without a slash to one with it. */
export const isPlatform = (url: string) => url.startsWith(PLATFORM_URL)

/** All hosts of the web platform, of either flavour: their links open in the app. */
export const platformHosts = [
  settings.PLATFORM_HOST,
  settings.TEST_PLATFORM_HOST,
  settings.OTHER_PLATFORM_HOST,
  settings.TEST_OTHER_PLATFORM_HOST,
].map((host) => new URL(origin(host)).host)

/** The web platform of the production flavour, whatever this build is. */
const PLATFORM_VTR_LINK = `${origin(settings.PLATFORM_HOST)}/`
/** What a sign-in message says that it is for. */
export const DEFAULT_HOST = new URL(PLATFORM_VTR_LINK).host
export const REFERRAL_LINK = `${PLATFORM_VTR_LINK}referral?code=`

/** The makers' own site. */
export const LANDING_URL = origin(settings.LANDING_HOST)
export const TERMS_AND_CONDITIONS = `${LANDING_URL}/tos`
export const PRIVACY_POLICY = `${LANDING_URL}/privacy`

/** The app's page in the store of the phone's platform. */
export const storeUrl =
  device.clientType === 0
    ? `itms-apps://apps.apple.com/app/id${settings.APPLE_STORE_ID}`
    : 'https://play.google.com/store/apps/details?id=network.vantorel.app'
