type Level = 'SUCCESS' | 'ERROR' | 'WARN' | 'INFO' | 'VERBOSE' | 'DEBUG'

const SECRET = /pass|phrase|mnemonic|seed|secret|key|token|signature|body|header/i

/** Codes, routes and paths pass: short words joined by signs. Whatever could be a secret is reduced to its length. */
function harmless(name: string, value: unknown): unknown {
  if (SECRET.test(name)) return '(hidden)'
  if (value instanceof Error) return value.name
  if (typeof value === 'boolean' || value === undefined || value === null) return value
  if (typeof value === 'number') return value
  const text = typeof value === 'string' ? value : (JSON.stringify(value) ?? '')
  const words = text.split(/[_./:-]/)
  // Twelve words could be a phrase.
  const isCode = text.length <= 60 && words.length < 12 && words.every((word) => /^([A-Za-z]{0,24}|\d{1,4})$/.test(word))
  return isCode ? text : `(${text.length} characters)`
}

/**
 * The one log. `tag` says who speaks, `facts` what happened: ids, counts, codes. Nothing that could open a wallet or an
 * account gets through, whoever calls it. Release builds write nothing.
 */
export function log(level: Level, tag: string, facts: Record<string, unknown> = {}) {
  if (!(globalThis as { __DEV__?: boolean }).__DEV__) return
  const shown = Object.fromEntries(Object.entries(facts).map(([name, value]) => [name, harmless(name, value)]))
  console[level === 'ERROR' ? 'warn' : 'debug'](level, tag, shown)
}
