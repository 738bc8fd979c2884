import { currentLanguage, DEFAULT_LANGUAGE, type Language } from './language'
import en from './en.json'
import es from './es.json'
import ja from './ja.json'
import ko from './ko.json'
import pt from './pt.json'
import ru from './ru.json'
import { mends } from './mends'
import vi from './vi.json'
import zh from './zh.json'

type Table = { [key: string]: string | Table }
type Values = Record<string, string | number | undefined>

const tables: Record<Language, Table> = { en, vi, zh, ko, ja, ru, es, pt }
/** By language, each text under its whole key; a table is laid out when its language is first read. */
const texts = new Map<Language, Map<string, string>>()

function textsOf(language: Language) {
  const known = texts.get(language)
  if (known) return known
  const found = new Map<string, string>()
  const collect = (table: Table, path: string) => {
    for (const [name, value] of Object.entries(table)) {
      if (typeof value === 'string') found.set(path + name, value)
      else collect(value, `${path}${name}.`)
    }
  }
  collect(tables[language], '')
  collect(mends[language], '')
  texts.set(language, found)
  return found
}

const templateOf = (key: string) => textsOf(currentLanguage()).get(key) ?? textsOf(DEFAULT_LANGUAGE).get(key)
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
