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

/**
 * The line of a drawing, and the frame that it lies in. Nothing else is taken from the SVG text, and nothing at all from one
 * that holds no line.
 */
export function readSparkline(svg: string) {
  const read = (tag: string, name: string) => svg.match(new RegExp(`<${tag}\\s(?:[^>]*\\s)?${name}=["']([^"'<>]*)["']`, 'i'))?.[1]
  const frame =
    read('svg', 'viewBox') ?? `0 0 ${parseFloat(read('svg', 'width') ?? '')} ${parseFloat(read('svg', 'height') ?? '')}`
  const [x, y, width, height] = frame
    .trim()
    .split(/[\s,]+/)
    .map(Number)
  const d = read('path', 'd') ?? `M${read('polyline', 'points')}`
  return width! > 0 && height! > 0 && isPath(d) ? { d, viewBox: [x, y, width, height].join(' ') } : undefined
}
