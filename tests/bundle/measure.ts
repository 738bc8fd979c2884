import { readFileSync } from 'node:fs'
import type { Page } from '@playwright/test'
import { mapValues } from 'es-toolkit'
// @ts-expect-error It has no types.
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
  /** Digits of one width. */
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

/** How much nearer two letters stand in a face of one point: "Inter We". */
const kerning = new Map<string, number>()
/** Asks a browser, since nothing here reads that table of the fonts. Without it some texts would take a line more than on any phone. */
export async function learnKerning(page: Page) {
  const files = mapValues(fontFiles, (file) => readFileSync(file).toString('base64'))
  const found = await page.evaluate(async (fonts) => {
    const letters = [...Array.from({ length: 95 }, (_, place) => String.fromCharCode(32 + place)), '’']
    const brush = new OffscreenCanvas(1, 1).getContext('2d')!
    const pairs: [string, number][] = []
    for (const [name, data] of Object.entries(fonts)) {
      const face = new FontFace(`measured ${name}`, `url(data:font/ttf;base64,${data})`)
      document.fonts.add(await face.load())
      brush.font = `100px "measured ${name}"`
      const alone = new Map(letters.map((letter) => [letter, brush.measureText(letter).width]))
      for (const one of letters)
        for (const other of letters) {
          const nearer = brush.measureText(one + other).width - alone.get(one)! - alone.get(other)!
          if (Math.abs(nearer) > 0.01) pairs.push([`${name} ${one}${other}`, nearer / 100])
        }
    }
    return pairs
  }, files)
  for (const [pair, nearer] of found) kerning.set(pair, nearer)
}

export const lineHeightOf = ({ fontSize = 14, lineHeight }: Style) => lineHeight ?? Math.ceil(fontSize * 1.21)

/** The letters of a text with the styles of the runs that they stand in, and pictures as they are. */
function* partsOf({ children }: View, style: Style): Generator<{ letter?: string; width: number; height: number }> {
  for (const child of children) {
    const { text, ...own } = child.props
    if (child.name === 'RCTRawText')
      for (const [place, letter] of Array.from<string>(text).entries()) {
        const { fontFamily = 'Inter', fontSize = 14 } = style
        const nearer = kerning.get(`${fontFamily} ${text[place - 1]}${letter}`) ?? 0
        yield { letter, width: widthOf(letter, style) + nearer * fontSize, height: lineHeightOf(style) }
      }
    else if (child.name.endsWith('Text')) yield* partsOf(child, { ...style, ...own })
    else yield { width: Number(own.width), height: Number(own.height) }
  }
}

/** By less than a point the two may measure a line differently. That decides nothing: a whole title would stand lower. */
const LEAST = 1

/** How much of `room` a text takes, with its lines broken as phones do. */
export function measureText(text: View, room: number) {
  const lines: number[] = []
  let height = lineHeightOf(text.props)
  let [line, gap, word] = [0, 0, 0]
  const endLine = () => {
    lines.push(line)
    line = gap = 0
  }
  const endWord = () => {
    if (!word) return
    if (line && line + gap + word > room + LEAST) endLine()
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
  return { width: lines.length > count ? room : Math.min(room, Math.max(...lines)), height: count * height }
}
