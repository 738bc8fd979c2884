/** How many numbers each step of a path takes. */
const counts: Record<string, number> = { m: 2, l: 2, h: 1, v: 1, c: 6, s: 4, q: 4, t: 2, z: 0 }
const numbers = /[-+]?(\d+\.?\d*|\.\d+)(e[-+]?\d+)?/gi

/** Phones stop the app over a path with a mistake. */
function isPath(d: string) {
  const steps = d.trim().split(/(?=[a-df-z])/i) // An "e" belongs to its number.
  return (
    /^m/i.test(d.trim()) &&
    steps.every((step) => {
      const [command, values] = [step.charAt(0).toLowerCase(), step.slice(1)]
      const count = counts[command]
      const given = values.match(numbers)?.length ?? 0
      const isClean = !values.replace(numbers, '').replace(/[\s,]/g, '')
      return isClean && (count ? given > 0 && given % count === 0 : count === given)
    })
  )
}

/** The colour is that of the card. */
type Shape = { d: string; isArea: boolean; opacity: number }

const attribute = (tag: string, name: string) => tag.match(new RegExp(`\\s${name}=["']([^"'<>]*)["']`, 'i'))?.[1]
/** How something is drawn stands in an attribute or in the style. */
const look = (tag: string, name: string) =>
  attribute(tag, 'style')?.match(new RegExp(`(?:^|[;\\s])${name}\\s*:\\s*([^;]*)`, 'i'))?.[1] ?? attribute(tag, name)
const share = (text = '1') => (text.trim().endsWith('%') ? 0.01 : 1) * (parseFloat(text) || 0)

/** The frame that a drawing lies in; nothing without a size. */
function frameOf(svg: string) {
  const size = ['width', 'height'].map((name) => parseFloat(attribute(svg, name) ?? ''))
  const frame = attribute(svg, 'viewBox')
    ?.trim()
    .split(/[\s,]+/)
    .map(Number) ?? [0, 0, ...size]
  return frame.length === 4 && frame.every(Number.isFinite) && frame[2]! > 0 && frame[3]! > 0 ? frame.join(' ') : undefined
}

/** The lines and areas of a drawing, and the frame that they lie in. Nothing else is taken from the SVG text. */
export function readSparkline(svg: string) {
  const shapes: Shape[] = []
  /** What is drawn inherits from what is around it. */
  const around = [{ fill: 'black', stroke: 'none' }]
  let viewBox: string | undefined
  for (const [tag, end, name, isEmpty] of svg.matchAll(/<(\/?)(svg|g|path|polyline|polygon)\b[^>]*?(\/?)>/gi)) {
    const isGroup = /^(svg|g)$/i.test(name!)
    if (end) {
      if (isGroup && around.length > 1) around.pop()
      continue
    }
    const { fill = around.at(-1)!.fill, stroke = around.at(-1)!.stroke } = {
      fill: look(tag, 'fill'),
      stroke: look(tag, 'stroke'),
    }
    if (isGroup) {
      viewBox ??= frameOf(tag)
      if (!isEmpty) around.push({ fill, stroke })
      continue
    }
    const d = attribute(tag, 'd') ?? `M${attribute(tag, 'points')}${/polygon/i.test(name!) ? 'Z' : ''}`
    if (!isPath(d)) continue
    const opacity = share(look(tag, 'opacity'))
    // A gradient fades to nothing: all of it in one colour would hide the line.
    const tint = fill.startsWith('url') ? 0.2 : 1
    if (fill !== 'none') shapes.push({ d, isArea: true, opacity: opacity * tint * share(look(tag, 'fill-opacity')) })
    // Without either nothing would be seen: it can only be meant as a line.
    if (stroke !== 'none' || fill === 'none')
      shapes.push({ d, isArea: false, opacity: opacity * share(look(tag, 'stroke-opacity')) })
  }
  return viewBox && shapes.length ? { viewBox, shapes } : undefined
}
