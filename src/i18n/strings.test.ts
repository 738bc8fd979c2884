import { globSync, readFileSync } from 'node:fs'
import { beforeEach, expect, test } from 'vitest'
import { currentLanguage, type Language, SUPPORTED_LANGUAGES } from './language'
import { richStrings, speak, strings } from './strings'

beforeEach(() => speak('en'))

test.each<{ rule: string; language?: Language; key: string; values?: object; text: string }>([
  { rule: 'the current language', language: 'vi', key: 'general.just_now', text: 'Ngay bây giờ' },
  {
    rule: 'English where a table lacks the key',
    language: 'pt',
    key: 'label.something_went_wrong',
    text: 'Something went wrong!',
  },
  { rule: 'values as they are', key: 'timeline.time_ago', values: { time: '<5 & "6"' }, text: '<5 & "6" ago' },
  { rule: 'a missing value as nothing', key: 'timeline.time_ago', text: ' ago' },
  { rule: 'what the back end says, unchanged', key: 'Alert: BTC {{x}}', text: 'Alert: BTC {{x}}' },
  { rule: 'a name that equals a group', key: 'home', text: 'home' },
  { rule: 'a name with a point', key: 'a.b', text: 'a.b' },
  { rule: 'a name that every record knows', key: 'constructor', text: 'constructor' },
])('a lookup gives $rule', async ({ language = 'en', key, values, text }) => {
  await speak(language)
  expect(strings(key, { ...values })).toBe(text)
})

test('of two languages the one that was wanted last is spoken, however long the other takes to load', async () => {
  const slow = speak('ko')
  await speak('en')
  await slow
  expect(currentLanguage()).toBe('en')
})

test('a rich text is split before its values come in', () => {
  const spans = richStrings('token_page.token_not_supported_desc', { name: '<bold>X' })
  expect(spans.filter(({ bold }) => bold).map(({ text }) => text)).toContain('<bold>X')
  expect(spans.map(({ text }) => text).join('')).not.toContain('</')
})

// The tables are edited by hand and by translators.
const shape = (language: Language) => {
  const found = new Map<string, string>()
  const read = (table: object, path: string) => {
    for (const [name, value] of Object.entries(table)) {
      if (typeof value === 'string') found.set(path + name, value)
      else read(value, `${path}${name}.`)
    }
  }
  read(JSON.parse(readFileSync(`src/i18n/${language}.json`, 'utf8')), '')
  return found
}
const placeholders = (text = '') => Array.from(new Set(text.match(/{{\w+}}/g))).sort()
const english = shape('en')

const countLinks = (text = '') => text.split('<link>').length

test.each(SUPPORTED_LANGUAGES)('the table %s has no foreign key, empty text, misspelt placeholder or lost link', (language) => {
  const faults = Array.from(shape(language)).filter(
    ([key, text]) =>
      !english.has(key) ||
      !text.trim() ||
      placeholders(text).some((name) => !placeholders(english.get(key)).includes(name)) ||
      countLinks(text) !== countLinks(english.get(key)),
  )
  expect(faults).toEqual([])
})

test('every text that the code names is there', () => {
  const named = globSync('src/**/*.{ts,tsx}', { exclude: ['**/*.test.ts'] }).flatMap((file) =>
    Array.from(
      readFileSync(file, 'utf8').matchAll(/(?:\b(?:s|richS)trings\(\s*|[kK]ey[:=] ?)['"]([a-z_]+\.[\w.]+)['"]/g),
      ([, key]) => key!,
    ),
  )
  expect(named.length).toBeGreaterThan(100)
  expect(named.filter((key) => strings(key) === key)).toEqual([])
})

test.each(SUPPORTED_LANGUAGES)('the table %s misses no text', (language) => {
  const table = shape(language)
  const groupOf = (key: string) => key.split('.', 1)[0]
  const groups = new Set(Array.from(table.keys(), groupOf))
  // Spanish and Portuguese leave whole groups to English, never a part of one.
  const isLeftOut = (key: string) => ['es', 'pt'].includes(language) && !groups.has(groupOf(key))
  expect(Array.from(english.keys()).filter((key) => !table.has(key) && !isLeftOut(key))).toEqual([])
})

test('nothing but names, units, samples and a few words reads as in English', () => {
  const untranslated: Record<string, string> = {}
  for (const language of SUPPORTED_LANGUAGES.slice(1)) {
    for (const [key, text] of shape(language)) {
      if (text !== english.get(key) || key.startsWith('language.')) continue
      untranslated[key] = key in untranslated ? `${untranslated[key]} ${language}` : language
    }
  }
  expect(untranslated).toEqual({
    'general.erc721': 'vi zh ko ja ru es pt',
    'general.no': 'es',
    'general.greater_than_1000': 'vi ko ja',
    'general.greater_than_10000': 'vi ko ja',
    'general.greater_than_100000': 'vi ko ja',
    'general.greater_than_1000000': 'vi ko ja',
    'general.greater_than_200000': 'vi ko ja',
    'general.greater_than_500000': 'vi ko ja',
    'verify_account.secs': 'es',
    'biometry_type.face_id': 'vi',
    'biometry_type.touch_id': 'vi',
    'wallet.tokens': 'es pt',
    'wallet.nfts': 'vi ko',
    'wallet.nft_id': 'vi ko ja',
    'send_token.balance': 'es',
    'send_token.balance_with_colon': 'es',
    'import_tokens.token_address_input': 'vi zh ko ja',
    'import_tokens.token_symbol_input': 'vi zh ko ja es',
    'import_tokens.token_of_precision_input': 'vi zh ko ja ru es',
    'transaction.gwei': 'vi zh ko ja',
    'walletconnect_alert_ios.ok': 'vi ja ru',
    'home.signals.vtr_team': 'ru',
    'home.premium': 'es',
    'token_page.1d': 'vi es',
    'token_page.token': 'vi',
    'token_page.url': 'vi zh ko ja ru',
    'address_page.token': 'vi',
    'visualizer.token': 'vi',
    'entities.balance': 'es',
    'notification.vantorel': 'vi zh ko ja ru es',
    'notification.telegram': 'vi',
    'notification.token': 'vi',
    'notification.usd': 'vi zh ko ja',
    'notification.email': 'vi',
    'account.camera': 'vi',
    'setting.untitled_version': 'vi zh ko ja ru es pt',
    'partner_integration.unlinked': 'ru',
    'partner_integration.telegram.title': 'vi',
    'partner_integration.discord.title': 'vi zh',
  })
})
