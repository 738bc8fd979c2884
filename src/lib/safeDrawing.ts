import { Budget } from './Budget'

/** In bytes. */
const LONGEST = 300_000
const DEEPEST = 20
const MOST_RULES = 200

const all = (names: string) => new Set(names.split(/\s+/))
const parts = all('svg g defs path rect circle ellipse line polyline polygon text tspan linearGradient radialGradient stop style')
/** Without them a drawing still shows what it is of. */
const extras = all('title desc metadata script animate animateTransform animateMotion set filter mask clipPath')
const look = `fill fill-opacity fill-rule stroke stroke-width stroke-opacity stroke-linecap stroke-linejoin stroke-miterlimit opacity color
  stop-color stop-opacity font font-family font-size font-weight font-style text-anchor dominant-baseline letter-spacing display visibility`
const styles = all(look)
const attributes = all(`${look} id class d points x y x1 y1 x2 y2 cx cy r rx ry fx fy dx dy offset transform gradientUnits
  gradientTransform spreadMethod viewBox preserveAspectRatio`)

/** Nothing that leads elsewhere, but to one of the drawing's own colours. */
const isPlain = (value: string) => !/[\\<@&]|url\((?!["']?#)/i.test(value)

const styleOf = (text: string) =>
  text
    .split(';')
    .filter((line) => {
      const [name = '', value = ''] = line.split(':')
      return styles.has(name.trim()) && isPlain(value)
    })
    .join(';')

/** Reads the text once. A pattern that could begin anywhere would read it from each place to the end, and stand the app still. */
const without = (text: string, start: string, end: string) =>
  text
    .split(start)
    .map((piece, place) => (place ? piece.split(end).slice(1).join(end) : piece))
    .join('')

function rulesOf(text: string) {
  const rules = without(text, '/*', '*/').split('}').slice(0, -1)
  if (rules.length > MOST_RULES) throw new RangeError('The drawing has too many rules.')
  return rules
    .map((rule) => {
      const [look = '', before = ''] = rule.split('{').reverse()
      const of = before.slice(before.lastIndexOf(';') + 1) // Behind orders such as "@import".
      return /^[\w\s.,#-]+$/.test(of) ? `${of.trim()}{${styleOf(look)}}` : ''
    })
    .join('')
}

const MARK = /<(\/?)([\w:.-]+)((?:\s+[\w:.-]+\s*=\s*(?:"[^"]*"|'[^']*'))*)\s*(\/?)>|<!\[CDATA\[([^]*?)\]\]>|([^<]+)/y

/** What its parts take to be drawn, each as large as the whole picture. Styles reach any part, so what one has counts for all. */
function pricesOf(text: string) {
  const hasLines = /stroke/.test(text)
  return {
    part: 30 + (hasLines ? 90 : 0) + (text.includes('url(') ? 150 : 0),
    group: /[^-]opacity/.test(text) ? 450 : 30,
    outline: hasLines ? 2 : 0.3,
    letter: 100,
  }
}

/**
 * An SVG is a program: a small one may run for hours. This gives one written anew of plain shapes, colours and words. Fails on one that
 * would show something else without the rest, such as parts that stand for others, and on one that is too long.
 */
export function safeDrawing(bytes: Uint8Array) {
  const sent = new TextDecoder().decode(bytes.subarray(0, LONGEST + 1))
  if (bytes.length > LONGEST) throw new RangeError('The drawing is too long.')
  const text = without(sent, '<!--', '-->')
    .replace(/^\s*<\?xml[^>]*>\s*/, '')
    .replace(/^\s*<!DOCTYPE svg[^>[]*>\s*/i, '')
    .trim()
  if (!/^<svg\s/.test(text)) throw new TypeError('This is no picture.')

  const open: string[] = []
  const written: string[] = []
  const budget = new Budget()
  const price = pricesOf(text)
  let left = 0 // How many parts deep it is in one that is left out.
  MARK.lastIndex = 0
  while (MARK.lastIndex < text.length) {
    const [mark, end, name, given = '', isEmpty, quoted, plain] = MARK.exec(text) ?? []
    if (mark === undefined) throw new TypeError('This is no drawing.')
    const last = open.at(-1)
    if (!name) {
      if (left || !/^(text|tspan|style)$/.test(last ?? '')) continue
      const said = quoted?.replace(/[<>&]/g, '') ?? plain!
      if (last !== 'style') budget.spend(price.letter * said.trim().length)
      written.push(last === 'style' ? rulesOf(said) : said)
      continue
    }
    if (end) {
      if (open.pop() !== name) throw new TypeError('This is no drawing.')
      if (left) left--
      else written.push(`</${name}>`)
      continue
    }
    if (open.length > DEEPEST) throw new RangeError('The drawing is too deep.')
    const isLeft = left > 0 || extras.has(name) || name.includes(':')
    if (!isLeft && !parts.has(name)) throw new TypeError(`A drawing with ${name.slice(0, 20)} is not shown.`)
    if (!isEmpty) open.push(name)
    if (isLeft) {
      if (!isEmpty) left++
      continue
    }
    budget.spend((/^(svg|g|text)$/.test(name) ? price.group : price.part) + price.outline * given.length)
    const pairs = Array.from(given.matchAll(/([\w:.-]+)\s*=\s*(?:"([^"]*)"|'([^']*)')/g), ([, key = '', one, other]) => [
      key,
      (one ?? other ?? '').replaceAll('"', ''),
    ])
    const size = Object.fromEntries(pairs) as Record<string, string>
    const kept = pairs.flatMap(([key = '', value = '']) => {
      if (key === 'style') return [`style="${styleOf(value)}"`]
      // A drawing has the size of its place. That of a part is its own.
      const isKept = attributes.has(key) || (/^(width|height)$/.test(key) && written.length > 0)
      return isKept && isPlain(value) ? [`${key}="${value}"`] : []
    })
    if (!written.length) {
      kept.unshift('xmlns="http://www.w3.org/2000/svg"')
      if (!size.viewBox) kept.push(`viewBox="0 0 ${parseFloat(size.width ?? '') || 100} ${parseFloat(size.height ?? '') || 100}"`)
    }
    written.push(`<${[name, ...kept].join(' ')}${isEmpty ? '/' : ''}>`)
  }
  if (open.length) throw new TypeError('This is no drawing.')
  return new TextEncoder().encode(written.join(''))
}
