import type { Page } from '@playwright/test'
import type { Seen } from './views'

/** In points. `responsive` makes each length a point shorter on Android, which adds up over a page. */
const tolerance = 12

/**
 * A text or background in the browser. `anchors` are the fractions of its width whose positions must match the phone. A centred
 * text only has its centre, since its element may be wider than its words.
 */
type SeenInBrowser = Seen & { anchors: number[] }

/** Describes what is visible in the browser, but missing or elsewhere on the phone. */
export const missingOn = (phone: Seen[], page: Page): Promise<string[]> =>
  page.evaluate(
    ([phone, tolerance]) => {
      const brush = new OffscreenCanvas(1, 1).getContext('2d')!
      /** The text or colour to compare. Digits become 0, since prices change, and colours get one notation. */
      const lookOf = ({ text, ground = 'picture' }: Seen) => {
        if (text !== undefined) return text.replace(/\d/g, '0').replace(/\s+/g, ' ').trim()
        brush.fillStyle = ground
        return ground === 'picture' ? ground : brush.fillStyle
      }
      const onPhone = Map.groupBy(phone, lookOf)

      /** How far apart the two are, in points. A difference between their rounded corners counts three times. */
      const distance = (one: SeenInBrowser, other: Seen) => {
        const sideways = one.anchors.map((anchor) => Math.abs(one.x + one.width * anchor - other.x - other.width * anchor))
        const radiusOf = ({ corner = 0, height }: Seen) => Math.min(corner, height / 2)
        return Math.max(
          ...sideways,
          Math.abs(one.y - other.y),
          Math.abs(one.height - other.height),
          3 * Math.abs(radiusOf(one) - radiusOf(other)),
        )
      }

      const seen = Array.from(document.querySelectorAll<HTMLElement>('#root *')).flatMap((element): SeenInBrowser[] => {
        const { x, y, width, height } = element.getBoundingClientRect()
        const isInView = width && height && x < innerWidth && x + width > 0 && y < innerHeight && y + height > 0
        const isDrawnSmaller = Math.abs(element.offsetHeight - height) > 1
        if (!isInView || isDrawnSmaller || element.closest('[inert], svg, [dir=auto] *')) return []
        if (!element.checkVisibility({ visibilityProperty: true, opacityProperty: true })) return []
        const { value, placeholder } = element as HTMLInputElement
        const { backgroundColor, backgroundImage, borderTopLeftRadius, textAlign } = getComputedStyle(element)
        const box = { x, y, width, height, anchors: [0, 1] }
        if (element.matches('[dir=auto], input, textarea')) {
          const anchors = [textAlign === 'center' ? 0.5 : textAlign === 'right' ? 1 : 0]
          return [{ ...box, anchors, text: value || placeholder || element.textContent }]
        }
        const ground = element.tagName === 'IMG' || backgroundImage !== 'none' ? 'picture' : backgroundColor
        return ground === 'rgba(0, 0, 0, 0)' ? [] : [{ ...box, ground, corner: parseFloat(borderTopLeftRadius) }]
      })
      if (!seen.some(({ text }) => text)) return ['no text in the browser']
      return seen.flatMap((one) => {
        const look = lookOf(one)
        const nearest = onPhone.get(look)?.sort((a, b) => distance(one, a) - distance(one, b))[0]
        if (!look || (nearest && distance(one, nearest) < tolerance)) return []
        const place = ({ x, y, width, height, corner = 0 }: Seen) => [x, y, width, height, corner].map(Math.round).join(' ')
        return [`${look}: at ${place(one)}, on the phone ${nearest ? `at ${place(nearest)}` : 'nowhere'}`]
      })
    },
    [phone, tolerance] as const,
  )
