import { once } from 'es-toolkit'
import { currentLanguage, DEFAULT_LANGUAGE, isSupported, type Language, setLocal } from './language'
import en from './en.json'
import { mends, type Table } from './mends'

type Values = Record<string, string | number | undefined>

/** English is always there. A phone reads any other table when it is first spoken, and a browser loads it only then. */
const tables: Record<Exclude<Language, typeof DEFAULT_LANGUAGE>, () => Promise<{ default: Table }>> = {
  vi: () => import('./vi.json'),
  zh: () => import('./zh.json'),
  ko: () => import('./ko.json'),
  ja: () => import('./ja.json'),
  ru: () => import('./ru.json'),
  es: () => import('./es.json'),
  pt: () => import('./pt.json'),
}

/** Each text under its whole key. */
function layOut(language: Language, table: Table) {
  const found = new Map<string, string>()
  const collect = (group: Table, path: string) => {
    for (const [name, value] of Object.entries(group)) {
      if (typeof value === 'string') found.set(path + name, value)
      else collect(value, `${path}${name}.`)
    }
  }
  collect(table, '')
  collect(mends[language], '')
  return found
}

const english = once(() => layOut(DEFAULT_LANGUAGE, en))
const texts = new Map<Language, Map<string, string>>()
let wanted: Language = DEFAULT_LANGUAGE

/**
 * Changes the language of the app, as soon as its texts are there. Of two calls the later one counts. A code that is none of
 * the eight reads as English.
 */
export async function speak(code: string) {
  const language = isSupported(code) ? code : DEFAULT_LANGUAGE
  wanted = language
  if (language !== DEFAULT_LANGUAGE && !texts.has(language)) {
    const { default: table } = await tables[language]()
    texts.set(language, layOut(language, table))
  }
  if (language === wanted) setLocal(language)
}

const templateOf = (key: string) => texts.get(currentLanguage())?.get(key) ?? english().get(key)
const fill = (template: string, values: Values) => template.replace(/{{(\w+)}}/g, (_, name: string) => String(values[name] ?? ''))

/**
 * The text of a key such as "general.just_now" in the current language, or in English where that lacks it. What is no key
 * comes back unchanged: names and titles of the back end pass through here too.
 */
export function strings(key: string, values: Values = {}) {
  const template = templateOf(key)
  return template === undefined ? key : fill(template, values)
}

export type Span = { text: string; bold: boolean; link: boolean }

/** A text with <bold> and <link> tags, taken apart at its tags. A "<" in a value stays text. */
export function richStrings(key: string, values: Values = {}): Span[] {
  const open = new Set<string>()
  return (templateOf(key) ?? key).split(/(<\/?(?:bold|link)>)/).flatMap((piece) => {
    const [, end, tag] = /^<(\/?)(bold|link)>$/.exec(piece) ?? []
    if (!tag) return piece ? { text: fill(piece, values), bold: open.has('bold'), link: open.has('link') } : []
    if (end) open.delete(tag)
    else open.add(tag)
    return []
  })
}
