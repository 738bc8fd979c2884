type Level = 'SUCCESS' | 'ERROR' | 'WARN' | 'INFO' | 'VERBOSE' | 'DEBUG'

const SECRET = /pass|phrase|mnemonic|seed|secret|key|token|signature|body|header/i

/**
 * Lets codes, routes and paths through, which are short words joined by punctuation. Any other text could be a secret, so only
 * its length is logged.
 */
function harmless(name: string, value: unknown): unknown {
  if (SECRET.test(name)) return '(hidden)'
  if (value instanceof Error) return value.name
  if (typeof value === 'boolean' || value === undefined || value === null) return value
  if (typeof value === 'number') return value
  const text = typeof value === 'string' ? value : (JSON.stringify(value) ?? '')
  const words = text.split(/[_./:-]/)
  // Twelve words could be a secret phrase.
  const isCode = text.length <= 60 && words.length < 12 && words.every((word) => /^([A-Za-z]{0,24}|\d{1,4})$/.test(word))
  return isCode ? text : `(${text.length} characters)`
}

/**
 * The app's only log. `tag` names the part of the app, and `facts` tell what happened in ids, counts and codes. Anything that
 * could be a secret is hidden. Release builds log nothing.
 */
export function log(level: Level, tag: string, facts: Record<string, unknown> = {}) {
  if (!(globalThis as { __DEV__?: boolean }).__DEV__) return
  const shown = Object.fromEntries(Object.entries(facts).map(([name, value]) => [name, harmless(name, value)]))
  console[level === 'ERROR' ? 'warn' : 'debug'](level, tag, shown)
}
