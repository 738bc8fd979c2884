/** Letters and digits, as a nickname may hold. */
export const validateName = (name: string) => /^[a-z0-9]+$/i.test(name)

/** The back end accepts just these addresses. */
export const validateEmail = (address: string) => /^[\w\-+.%]+@[\w\-.]+.\w+$/.test(address)

export function isValidHttpUrl(text: string) {
  try {
    return /^https?:$/.test(new URL(text).protocol)
  } catch {
    return false
  }
}

/** An address as phones load it: encrypted. One with a port is that of a sandbox, and stays. */
export const encrypted = (url: string) => url.replace(/^http:(?=\/\/[^/?#:]+([/?#]|$))/i, 'https:')

/**
 * Where a link leads that a page for Android wrote as `intent:`: to an app, by a link of that app's own kind, and whoever lacks it
 * to a page or to the store. Any other link leads where it says.
 */
export function readIntent(link: string) {
  const [, path, details] = /^intent:(.*)#Intent;([^#]*)end;?$/is.exec(link) ?? []
  if (details === undefined) return [link]
  const {
    scheme,
    package: app,
    'S.browser_fallback_url': page,
  } = Object.fromEntries(new URLSearchParams(details.replaceAll(';', '&')))
  return [scheme && `${scheme}:${path}`, page, app && `market://details?id=${app}`].filter((one) => one !== undefined)
}

const codeSchemes = ['javascript:', 'vbscript:', 'data:', 'blob:', 'file:', 'about:']

/** Whether a link from outside may be opened: a web page, or something of another app, which has a scheme of its own. */
export function isSafeLink(text: string) {
  try {
    return !codeSchemes.includes(new URL(text).protocol)
  } catch {
    return false
  }
}

/** At most `max` characters, the last three of them points when the text was longer. */
export const shortenDisplayText = (text: string, max = 8) => (text.length > max ? `${text.slice(0, max - 3)}...` : text)

/** "Đồng xu" is "Dong xu". */
const removeAccents = (text: string) =>
  text
    .normalize('NFD')
    .replace(/\p{Diacritic}/gu, '')
    .replace(/đ/g, 'd')
    .replace(/Đ/g, 'D')

/** The readable end of a signal's address on the web platform: "whale-moved-1000-eth-42". */
export function genSlugLink(title: string, id: number | string) {
  const words = removeAccents(title).trim().toLowerCase().replace(/ /g, '-')
  return `${words.replace(/[^\w-]+/g, '')}-${id}`
}

const addressTypes: Record<string, string> = {
  bot: 'Bot',
  dapp: 'Dapp',
  exchange: 'Exchange',
  dex: 'DEX',
  kol: 'KOL',
  mm: 'MM',
  sm: 'Smart Trader',
  dev: 'Project developer',
  org: 'Org',
}
/** What a kind of labelled address is called; a kind that has no word of its own stays as it is. */
export const addressTypeToString = (type: string) => (Object.hasOwn(addressTypes, type) ? addressTypes[type]! : type)
