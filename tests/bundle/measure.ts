import { readFileSync } from 'node:fs'
import type { Page } from '@playwright/test'
import { mapValues } from 'es-toolkit'
// @ts-expect-error This package has no types.
import { parse } from 'opentype.js/dist/opentype.mjs'
import type { View } from './views'

const fileOf = (name: string) => `node_modules/@expo-google-fonts/inter/${name}/Inter_${name}.ttf`
export const fontFiles = {
  Inter: fileOf('400Regular'),
  'Inter-Bold': fileOf('700Bold'),
  'Inter-ExtraBold': fileOf('800ExtraBold'),
}
const faces = mapValues(fontFiles, (file) => parse(readFileSync(file).buffer))

type Style = {
  fontFamily?: keyof typeof faces
  fontSize?: number
  /** If set, all digits have the same width. */
  fontVariant?: string[]
  letterSpacing?: number
  lineHeight?: number
}

const widths = new Map<string, number>()
function widthOf(letter: string, { fontFamily = 'Inter', fontSize = 14, fontVariant, letterSpacing = 0 }: Style) {
  const key = `${fontFamily} ${Boolean(fontVariant)} ${letter}`
  if (!widths.has(key)) {
    const font = faces[fontFamily]
    const glyph = font.charToGlyph(letter)
    const drawn = fontVariant && /\d/.test(letter) ? font.nameToGlyph(`${glyph.name}.tf`) : glyph
    widths.set(key, drawn.advanceWidth / font.unitsPerEm)
  }
  return widths.get(key)! * fontSize + letterSpacing
}

/** The kerning between two letters at a font size of 1, by font and letters: "Inter We". */
const kerning = new Map<string, number>()
/**
 * Measures the kerning in a browser, since the widths in the font files do not include it. Without kerning, some texts would need
 * one more line than on a phone.
 */
export async function learnKerning(page: Page) {
  const files = mapValues(fontFiles, (file) => readFileSync(file).toString('base64'))
  const pairs = await page.evaluate(async (fonts) => {
    const letters = [...Array.from({ length: 95 }, (_, index) => String.fromCharCode(32 + index)), '’']
    const brush = new OffscreenCanvas(1, 1).getContext('2d')!
    brush.textRendering = 'optimizeLegibility' // Otherwise a canvas leaves out the kerning between a word and a space.
    const pairs: [string, number][] = []
    for (const [name, data] of Object.entries(fonts)) {
      const face = new FontFace(`measured ${name}`, `url(data:font/ttf;base64,${data})`)
      document.fonts.add(await face.load())
      brush.font = `100px "measured ${name}"`
      const alone = new Map(letters.map((letter) => [letter, brush.measureText(letter).width]))
      for (const first of letters)
        for (const second of letters) {
          const distance = brush.measureText(first + second).width - alone.get(first)! - alone.get(second)!
          if (Math.abs(distance) > 0.01) pairs.push([`${name} ${first}${second}`, distance / 100])
        }
    }
    return pairs
  }, files)
  for (const [pair, distance] of pairs) kerning.set(pair, distance)
}

export const lineHeightOf = ({ fontSize = 14, lineHeight }: Style) => lineHeight ?? Math.ceil(fontSize * 1.21)

/** The size of each letter of a text, in the style of its span, and of each picture in the text. */
function* partsOf({ children }: View, style: Style): Generator<{ letter?: string; width: number; height: number }> {
  for (const child of children) {
    const { text, ...own } = child.props
    if (child.name === 'RCTRawText')
      for (const [index, letter] of Array.from<string>(text).entries()) {
        const { fontFamily = 'Inter', fontSize = 14 } = style
        const distance = kerning.get(`${fontFamily} ${text[index - 1]}${letter}`) ?? 0
        yield { letter, width: widthOf(letter, style) + distance * fontSize, height: lineHeightOf(style) }
      }
    else if (child.name.endsWith('Text')) yield* partsOf(child, { ...style, ...own })
    else yield { width: Number(own.width), height: Number(own.height) }
  }
}

/** The size of a text that may be `maxWidth` wide, with its lines broken as on phones. */
export function measureText(text: View, maxWidth: number) {
  const lines: number[] = []
  let height = lineHeightOf(text.props)
  let [line, gap, word] = [0, 0, 0]
  const endLine = () => {
    lines.push(line)
    line = gap = 0
  }
  const endWord = () => {
    if (!word) return
    if (line && line + gap + word > maxWidth) endLine()
    line += gap + word
    gap = word = 0
  }
  for (const part of partsOf(text, text.props)) {
    height = Math.max(height, part.height)
    if (/\s/.test(part.letter ?? '')) endWord()
    if (part.letter === '\n') endLine()
    else if (part.letter === ' ') gap += part.width
    else word += part.width
    if (part.letter === '-') endWord()
  }
  endWord()
  endLine()
  const count = Math.min(lines.length, text.props.numberOfLines || Infinity)
  return { width: lines.length > count ? maxWidth : Math.min(maxWidth, Math.max(...lines)), height: count * height }
}
