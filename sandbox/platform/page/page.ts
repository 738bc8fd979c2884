import { DEFAULT_LANGUAGE, setLocal } from '@/i18n/language'
import { AppColors } from '@/ui/theme/palette'

// Shared by all pages of the web platform: language, colours, and the messages to and from the app around them.

type Message = { type: string; value?: unknown; data?: unknown }
declare global {
  /** The messages from the app, for tests. */
  var received: { at: number; message: Message }[]
  var ReactNativeWebView: { postMessage: (text: string) => void } | undefined
}

const [, language = DEFAULT_LANGUAGE, ...rest] = location.pathname.split('/')
setLocal(language)
/** The part after the language in the page's URL path. */
export const path = rest.join('/')

const { accentPrimary: accent, positivePrimary: good, negativePrimary: bad } = AppColors
export const themes = {
  light: {
    accent,
    good,
    bad,
    card: AppColors.bgPrimary,
    text: AppColors.contentPrimary,
    quiet: AppColors.contentSecondary,
    line: AppColors.linePrimary,
    page: '#F6F6FC',
    flow: '#C8C6CF', // Opaque, because transparent lines get darker where they cross.
    halo: AppColors.accentSecondary,
  },
  dark: {
    accent,
    good,
    bad,
    card: AppColors.bgDarkPrimary,
    text: AppColors.contentDarkPrimary,
    quiet: AppColors.contentDarkSecondary,
    line: AppColors.lineDarkPrimary,
    page: AppColors.bgDarkTertiary,
    flow: '#3C4763',
    halo: AppColors.accentDarkSecondary,
  },
}
export type Colours = (typeof themes)['light' | 'dark']

const days = new Intl.DateTimeFormat(language, { day: 'numeric', month: 'short' })
const hours = new Intl.DateTimeFormat(language, { hour: '2-digit', minute: '2-digit', hourCycle: 'h23' })
/** "12 Dec". The app writes the day first in English too. */
export const day = (at: number) => days.format(at).replace(/^([A-Z]\w+) (\d+)$/, '$2 $1')
export const hour = (at: number) => hours.format(at)

export function tell(type: string, value?: unknown) {
  const text = JSON.stringify({ type, value })
  if (globalThis.ReactNativeWebView) globalThis.ReactNativeWebView.postMessage(text)
  else parent.postMessage(text, '*')
}

type Answers = Record<string, (value: any) => unknown>

/** Wait for these before drawing: a canvas draws with another font until they are loaded. */
export const fonts = Promise.all([400, 700].map((weight) => document.fonts.load(`${weight} 12px Inter`)))

export function listen(answers: Answers) {
  globalThis.received = []
  const receive = (event: Event) => {
    const message: Message = JSON.parse((event as MessageEvent<string>).data)
    received.push({ at: Date.now(), message })
    answers[message.type]?.(message.value ?? message.data)
  }
  addEventListener('message', receive)
  document.addEventListener('message', receive) // Android's web view sends its messages to `document`.
}

/** Handles the app's messages to a chart. The chart answers each one with its type, once it has been drawn. */
export function listenAsChart(draw: (colours: Colours, data: any) => void) {
  let [colours, data]: [Colours, unknown] = [themes.light, undefined]
  const handler = (type: string, take: (value: any) => void) => async (value: unknown) => {
    await fonts
    take(value)
    // Browsers paint a transparent frame white when its color-scheme differs from the app's.
    document.body.style.background = colours.card
    draw(colours, data)
    tell(type)
  }
  const takeData = (type: string) => handler(type, (value) => (data = value))
  listen({
    SET_THEME: handler('SET_THEME', (name: keyof typeof themes) => (colours = themes[name])),
    SET_DATA: takeData('SET_DATA'),
    CHART_DATA: takeData('CHART_DATA'),
  })
  addEventListener('resize', () => draw(colours, data))
  tell('ON_READY')
}
