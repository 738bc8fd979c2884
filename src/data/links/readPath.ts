import { mapValues } from 'es-toolkit'
import { AppRoute, type RouteParams } from '@/config/routes'
import { SUPPORTED_LANGUAGES } from '@/i18n/language'
import { oneLine } from '@/lib/foreign'

/** Where a link leads. */
export type Destination = { [Route in AppRoute]: { route: Route; params?: RouteParams[Route] } }[AppRoute]

type Values = Record<string, string>
type Row = {
  /** `:name` is a place for a value. Those at the end may be missing. */
  pattern: string
  route: AppRoute
  /** What the page is given, where that is not just the values of the link. */
  params?: (values: Values, path: string) => object
}

const page = (pattern: string, route: AppRoute, params?: Row['params']): Row => ({ pattern, route, params })
const target = ':route/:date_range/:chain_id/:txn_hash'

// Most specific first: the first that fits is taken.
const rows: Row[] = [
  // These two open no page: the main page hands them to whoever waits for them.
  page('referral/:code', AppRoute.MAIN, ({ code }, path) => ({ link: { path, code } })),
  page('wc/:uri', AppRoute.MAIN, ({ uri }, path) => ({ link: { path, uri } })),

  page('labels/route=labels', AppRoute.LABEL_ENTITY),
  page('labels/route=entities', AppRoute.ENTITIES),
  page('labels/route=create_label', AppRoute.CREATE_LABEL),
  page('labels/route=create_entity', AppRoute.CREATE_ENTITY),
  page('account/route=my_points/:action', AppRoute.MY_POINTS),
  page('account/route=visualizer', AppRoute.MY_VISUALIZER),
  page('account/route=profile', AppRoute.EDIT_PROFILE),
  page('account/route=alert_settings', AppRoute.NOTIFICATION_SETTING),
  page('account/route=referral', AppRoute.REFERRAL),

  page('feed', AppRoute.FEED),
  page('signals', AppRoute.HOME),
  page('notification', AppRoute.NOTIFICATION),
  page('wallet', AppRoute.WALLET),
  page('account', AppRoute.ACCOUNT),

  page(`token/:name/${target}`, AppRoute.TOKEN_PAGE),
  page(`profile/:address/${target}`, AppRoute.ADDRESS_PAGE),
  page(`entity/:entity_id/${target}`, AppRoute.ENTITY_DETAIL),
  // The title stands before the id: "whale-moves-1234".
  page('signal-details/:id', AppRoute.SIGNAL_DETAIL, ({ id = '', ...rest }) => ({ ...rest, id: id.split('-').at(-1) })),
  page(
    'visualizer/:id/:addresses/:tokens/:entity_id/:chain/:thresholdOption/:min/:max/:timeRange/:endTime/:startTime',
    AppRoute.VISUALIZER,
  ),
  page('alerts/:alert_id/:chain_id/:txn_hash', AppRoute.ALERT),
  page('confirm-email/:code', AppRoute.CONFIRM_EMAIL),
  page('send_token', AppRoute.SEND_TOKEN),
  page('backup', AppRoute.BACKUP),
]

/** In characters. A graph of hundreds of addresses stays below. */
const LONGEST_VALUE = 50_000
/** Anybody writes links. With line breaks in it, what a page says of a value would go out of sight, and the link speak for the app. */
const calm = (values: Values): Values => mapValues(values, (value) => oneLine(value, LONGEST_VALUE))

const decode = (text: string) => {
  try {
    return decodeURIComponent(text)
  } catch {
    return text // A lone "%" is just that.
  }
}

/** The values that a path has in the places of a pattern; nothing when it does not fit. */
function match(pattern: string, segments: string[]): Values | undefined {
  const places = pattern.split('/')
  if (segments.length > places.length) return undefined
  const values: Values = {}
  for (const [index, place] of places.entries()) {
    const segment = segments[index]
    if (!place.startsWith(':')) {
      if (segment !== place) return undefined
    } else if (segment !== undefined) values[place.slice(1)] = segment
  }
  return values
}

/** Some apps wrap it without encoding it: its own "&" does not end it. */
const PAIRING = /^(?:wc\/?\?uri=)?(?:wc:(?:\/\/)?)?([0-9a-f]+@2\?.*symKey=.*)$/i
const REQUEST = /^(?:.*\/)?wc\?(requestId=.*)$/i

/**
 * The page that a path stands for: what is left of a link without its scheme and host. Nothing when the path is none of
 * the app's own, so that the web platform's page is to be shown.
 */
export function readPath(link: string): Destination | undefined {
  const path = link.replace(/^\/+/, '').replace(/#.*$/s, '') // What follows "#" is a place on the page of the web platform.
  // The link of a wallet connection comes bare, or wrapped by whoever opened the app.
  const connection = PAIRING.exec(path)?.[1]
  if (connection) return { route: AppRoute.MAIN, params: { link: { path, uri: `wc:${connection}` } } }
  const request = REQUEST.exec(path)?.[1]
  if (request) return { route: AppRoute.MAIN, params: { link: { path, uri: `wc?${request}` } } }

  const [whole = '', query = ''] = path.split(/\?(.*)/s)
  let segments = whole.split('/').filter(Boolean).map(decode)
  const params = new URLSearchParams(query)
  const language = SUPPORTED_LANGUAGES.find((code) => code === segments[0])
  if (language && segments.length > 1) {
    segments = segments.slice(1)
    params.set('lang', language)
  }
  // The web platform writes account?route=referral for what is account/route=referral here.
  const route = params.get('route')
  if (segments.length === 1 && /^(labels|account)$/.test(segments[0]!) && route) {
    segments.push(...`route=${route}`.split('/'))
    params.delete('route')
  }
  // No link brings the proof that only the owner can give.
  params.delete('passcode')
  params.delete('secretPhrase')

  for (const { pattern, route, params: read } of rows) {
    const found = match(pattern, segments)
    if (!found) continue
    const values = calm({ ...Object.fromEntries(params), ...found })
    return { route, params: read ? read(values, path) : values } as Destination
  }
  return undefined
}

/** The address of a page, for the address bar. It holds what a link may hold, never what only the app knows. */
export function writePath(route: string, params: Record<string, unknown> = {}) {
  const row = rows.find((one) => one.route === route && !one.pattern.includes('/:uri') && !one.pattern.includes('/:code'))
  const segments: string[] = []
  for (const place of row?.pattern.split('/') ?? []) {
    const value = place.startsWith(':') ? params[place.slice(1)] : place
    if (typeof value !== 'string' && typeof value !== 'number') break
    segments.push(place === value ? place : encodeURIComponent(value))
  }
  return `/${segments.join('/')}`
}
