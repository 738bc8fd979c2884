/** How many numbers each path command takes. */
const counts: Record<string, number> = { m: 2, l: 2, h: 1, v: 1, c: 6, s: 4, q: 4, t: 2, z: 0 }
const numbers = /[-+]?(\d+\.?\d*|\.\d+)(e[-+]?\d+)?/gi

/** Checks the syntax, because an invalid path would crash the app on phones. */
function isPath(d: string) {
  // Splits at every command letter. An "e" is no command, but part of a number such as "1e-5".
  const steps = d.trim().split(/(?=[a-df-z])/i)
  return (
    /^m/i.test(d.trim()) &&
    steps.every((step) => {
      const [command, values] = [step.charAt(0).toLowerCase(), step.slice(1)]
      const count = counts[command]
      const total = values.match(numbers)?.length ?? 0
      const isClean = !values.replace(numbers, '').replace(/[\s,]/g, '')
      return isClean && (count ? total > 0 && total % count === 0 : count === total)
    })
  )
}

/** A line or an area of the SVG. Its colour is left out, because the card sets it. */
type Shape = { d: string; isArea: boolean; opacity: number }

const attribute = (tag: string, name: string) => tag.match(new RegExp(`\\s${name}=["']([^"'<>]*)["']`, 'i'))?.[1]
/** Reads a presentation attribute, which may also be part of `style`. */
const presentation = (tag: string, name: string) =>
  attribute(tag, 'style')?.match(new RegExp(`(?:^|[;\\s])${name}\\s*:\\s*([^;]*)`, 'i'))?.[1] ?? attribute(tag, name)
const fraction = (text = '1') => (text.trim().endsWith('%') ? 0.01 : 1) * (parseFloat(text) || 0)

/** The viewBox of an SVG. Undefined if it has no size. */
function viewBoxOf(svg: string) {
  const size = ['width', 'height'].map((name) => parseFloat(attribute(svg, name) ?? ''))
  const frame = attribute(svg, 'viewBox')
    ?.trim()
    .split(/[\s,]+/)
    .map(Number) ?? [0, 0, ...size]
  return frame.length === 4 && frame.every(Number.isFinite) && frame[2]! > 0 && frame[3]! > 0 ? frame.join(' ') : undefined
}

/** The lines and areas of an SVG, with its viewBox. Everything else in the text is ignored. */
export function readSparkline(svg: string) {
  const shapes: Shape[] = []
  /** Shapes inherit fill and stroke from the groups around them. */
  const around = [{ fill: 'black', stroke: 'none' }]
  let viewBox: string | undefined
  for (const [tag, end, name, isEmpty] of svg.matchAll(/<(\/?)(svg|g|path|polyline|polygon)\b[^>]*?(\/?)>/gi)) {
    const isGroup = /^(svg|g)$/i.test(name!)
    if (end) {
      if (isGroup && around.length > 1) around.pop()
      continue
    }
    const { fill = around.at(-1)!.fill, stroke = around.at(-1)!.stroke } = {
      fill: presentation(tag, 'fill'),
      stroke: presentation(tag, 'stroke'),
    }
    if (isGroup) {
      viewBox ??= viewBoxOf(tag)
      if (!isEmpty) around.push({ fill, stroke })
      continue
    }
    const d = attribute(tag, 'd') ?? `M${attribute(tag, 'points')}${/polygon/i.test(name!) ? 'Z' : ''}`
    if (!isPath(d)) continue
    const opacity = fraction(presentation(tag, 'opacity'))
    // A gradient becomes a pale area, because in full colour it would hide the line.
    const tint = fill.startsWith('url') ? 0.2 : 1
    if (fill !== 'none') shapes.push({ d, isArea: true, opacity: opacity * tint * fraction(presentation(tag, 'fill-opacity')) })
    // A shape without fill and stroke would be invisible, so it is drawn as a line.
    if (stroke !== 'none' || fill === 'none')
      shapes.push({ d, isArea: false, opacity: opacity * fraction(presentation(tag, 'stroke-opacity')) })
  }
  return viewBox && shapes.length ? { viewBox, shapes } : undefined
}
