import { device } from '@/platform/device'
import { settings } from './settings'

/** The development flavour is the build whose application id ends with the piece "dev". */
const isDevelopmentFlavour = (applicationId: string) => applicationId.split('.').at(-1) === 'dev'

const origin = (host: string) => (host.includes('://') ? host : `https://${host}`)
export const isDev = isDevelopmentFlavour(device.applicationId)

export const apiUrl = `${origin(isDev ? settings.TEST_API_HOST : settings.API_HOST)}/api`
