import type { Page } from '@playwright/test'
import type { Seen } from './views'

/** Points. Android draws all lengths a little shorter, which adds up over a page. */
const far = 12

/** With the parts of its width where it must stand as on the phone: a text may have a wider place than it needs. */
type Here = Seen & { begins: number[] }

/** What can be seen in the browser, and is not there on the phone. */
export const missingOn = (phone: Seen[], page: Page): Promise<string[]> =>
  page.evaluate(
    ([phone, far]) => {
      const brush = new OffscreenCanvas(1, 1).getContext('2d')!
      /** The same for all ways to write a colour, and for all numbers: prices move. */
      const plain = ({ text, ground = 'picture' }: Seen) => {
        if (text !== undefined) return text.replace(/\d/g, '0').replace(/\s+/g, ' ').trim()
        brush.fillStyle = ground
        return ground === 'picture' ? ground : brush.fillStyle
      }
      const onPhone = Map.groupBy(phone, plain)

      /** Points between two of the same look. The place of a text may be wider than its words, on the side where it ends. */
      const distance = (one: Here, other: Seen) => {
        const sideways = one.begins.map((part) => Math.abs(one.x + one.width * part - other.x - other.width * part))
        const round = ({ corner = 0, height }: Seen) => Math.min(corner, height / 2)
        return Math.max(
          ...sideways,
          Math.abs(one.y - other.y),
          Math.abs(one.height - other.height),
          3 * Math.abs(round(one) - round(other)),
        )
      }

      const seen = Array.from(document.querySelectorAll<HTMLElement>('#root *')).flatMap((element): Here[] => {
        const { x, y, width, height } = element.getBoundingClientRect()
        const isInView = width && height && x < innerWidth && x + width > 0 && y < innerHeight && y + height > 0
        const isDrawnSmaller = Math.abs(element.offsetHeight - height) > 1
        if (!isInView || isDrawnSmaller || element.closest('[inert], svg, [dir=auto] *')) return []
        if (!element.checkVisibility({ visibilityProperty: true, opacityProperty: true })) return []
        const { value, placeholder } = element as HTMLInputElement
        const { backgroundColor, backgroundImage, borderTopLeftRadius, textAlign } = getComputedStyle(element)
        const place = { x, y, width, height, begins: [0, 1] }
        if (element.matches('[dir=auto], input, textarea')) {
          const begins = [textAlign === 'center' ? 0.5 : textAlign === 'right' ? 1 : 0]
          return [{ ...place, begins, text: value || placeholder || element.textContent }]
        }
        const ground = element.tagName === 'IMG' || backgroundImage !== 'none' ? 'picture' : backgroundColor
        return ground === 'rgba(0, 0, 0, 0)' ? [] : [{ ...place, ground, corner: parseFloat(borderTopLeftRadius) }]
      })
      if (!seen.some(({ text }) => text)) return ['no text in the browser']
      return seen.flatMap((one) => {
        const look = plain(one)
        const nearest = onPhone.get(look)?.sort((a, b) => distance(one, a) - distance(one, b))[0]
        if (!look || (nearest && distance(one, nearest) < far)) return []
        const place = ({ x, y, width, height, corner = 0 }: Seen) => [x, y, width, height, corner].map(Math.round).join(' ')
        return [`${look}: at ${place(one)}, on the phone ${nearest ? `at ${place(nearest)}` : 'nowhere'}`]
      })
    },
    [phone, far] as const,
  )
