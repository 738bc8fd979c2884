import { device } from '@/platform/device'
import { settings } from './settings'

/** The application id of the development flavour ends with ".dev". */
export const isDev = device.applicationId.split('.').at(-1) === 'dev'

/** A setting holds a host, or a whole origin such as http://localhost:8080 for a sandbox on this machine. */
const origin = (host: string) => (host.includes('://') ? host : `https://${host}`)

export const apiUrl = `${origin(isDev ? settings.TEST_API_HOST : settings.API_HOST)}/api`

/** The web platform serves the chart and graph pages in our web views, and the links that users share. Ends with a slash. */
export const PLATFORM_URL = `${origin(isDev ? settings.TEST_PLATFORM_HOST : settings.PLATFORM_HOST)}/`

/** The pages in our web views may load any other page of the web platform, since it redirects, for example to add a slash. */
export const isPlatform = (url: string) => url.startsWith(PLATFORM_URL)

/** The hosts of the web platform in both flavours. Links to them open in the app. */
export const platformHosts = [
  settings.PLATFORM_HOST,
  settings.TEST_PLATFORM_HOST,
  settings.OTHER_PLATFORM_HOST,
  settings.TEST_OTHER_PLATFORM_HOST,
].map((host) => new URL(origin(host)).host)

/** The web platform of the production flavour, whatever this build is. */
const PLATFORM_VTR_LINK = `${origin(settings.PLATFORM_HOST)}/`
/** The domain in the message that the wallet signs when the user signs in. */
export const DEFAULT_HOST = new URL(PLATFORM_VTR_LINK).host
export const REFERRAL_LINK = `${PLATFORM_VTR_LINK}referral?code=`

/** Our own website. */
export const LANDING_URL = origin(settings.LANDING_HOST)
export const TERMS_AND_CONDITIONS = `${LANDING_URL}/tos`
export const PRIVACY_POLICY = `${LANDING_URL}/privacy`

/** The app's page in the App Store or on Google Play. */
export const storeUrl =
  device.clientType === 0
    ? `itms-apps://apps.apple.com/app/id${settings.APPLE_STORE_ID}`
    : 'https://play.google.com/store/apps/details?id=network.vantorel.app'
