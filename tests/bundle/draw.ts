import { readFileSync } from 'node:fs'
import { basename } from 'node:path'
import type { Page } from '@playwright/test'
import { platform } from './device'
import { fontFiles } from './measure'
import type { View } from './views'

const fonts = Object.entries(fontFiles).map(
  ([name, file]) => `@font-face { font-family: ${name}; src: url(data:;base64,${readFileSync(file, 'base64')}) }`,
)

/**
 * Returns a function that draws a phone's views in a browser page and saves a screenshot. Most of their props are CSS properties.
 */
export async function startCamera(page: Page) {
  await page.route('**/~assets/*', (route) =>
    route.fulfill({ path: `dist.${platform}/assets/${basename(route.request().url())}` }),
  )
  await page.setContent(
    `<style>${fonts.join('')} * { box-sizing: border-box; border: 0 solid } p { white-space: pre-wrap }</style>`,
  )
  return async (views: View[], path: string) => {
    // `handle` is an object of React's that refers to itself, so JSON cannot hold it.
    const text = JSON.stringify(views, (name, value) => (name === 'handle' ? undefined : value))
    await page.evaluate(draw, text)
    await page.screenshot({ path })
  }
}

async function draw(text: string) {
  const svg = 'http://www.w3.org/2000/svg'
  const attributes = 'd cx cy r rx ry x y x1 y1 x2 y2 width height opacity'.split(' ')
  const colourOf = (paint?: { payload?: number }) => {
    if (paint?.payload === undefined) return 'none'
    const [alpha, ...colours] = [24, 16, 8, 0].map((bits) => (paint.payload! >>> bits) & 255)
    return `rgb(${colours.join(' ')} / ${alpha! / 255})`
  }
  /** The SVG element for a view of react-native-svg. */
  const shapeOf = ({ name, props, children }: View): Element => {
    const shape = document.createElementNS(svg, name.replace('RNSVG', '').replace('Group', 'g').toLowerCase())
    for (const key of attributes) if (key in props) shape.setAttribute(key, props[key])
    // `propList` names the styles that this shape sets itself. It inherits all others.
    for (const key of props.propList ?? []) {
      if (key === 'fill' || key === 'stroke') shape.setAttribute(key, colourOf(props[key]))
      if (key === 'strokeWidth') shape.setAttribute('stroke-width', props[key])
    }
    if (props.matrix) shape.setAttribute('transform', `matrix(${props.matrix})`)
    shape.append(...children.map(shapeOf))
    return shape
  }

  const elementOf = ({ name, props, children, own }: View): Node => {
    if (name === 'RCTRawText') return new Text(props.text)
    const isDrawing = name.startsWith('RNSVG')
    const uri = name.includes('Image') && [props.source].flat()[0]?.uri
    const tag = uri ? 'img' : name === 'RCTText' ? 'p' : name.endsWith('Text') ? 'span' : 'div'
    const element = isDrawing ? document.createElementNS(svg, 'svg') : document.createElement(tag)
    for (const [key, value] of Object.entries(props)) {
      const isLength = typeof value === 'number' && !/opacity|zIndex/.test(key)
      if (key in element.style) element.style[key as 'color'] = isLength ? `${value}px` : value
    }
    if (uri) element.setAttribute('src', uri)
    if (isDrawing) element.setAttribute('viewBox', `0 0 ${props.vbWidth ?? own.box.width} ${props.vbHeight ?? own.box.height}`)
    element.append(...children.map(isDrawing ? shapeOf : elementOf))
    if (tag === 'span') return element

    const { left, top, width, height } = own.box
    const moves = (props.transform ?? []).flatMap((move: object) => Object.entries(move))
    Object.assign(element.style, {
      display: props.display === 'none' ? 'none' : 'block',
      position: 'absolute',
      left: `${left}px`,
      top: `${top}px`,
      width: `${width}px`,
      height: `${height}px`,
      minWidth: 0,
      minHeight: 0,
      margin: 0,
      isolation: 'isolate', // On phones `zIndex` only orders siblings.
      objectFit: props.contentFit ?? props.resizeMode ?? 'cover',
      transform: moves
        .map(([move, by]: [string, string | number]) => `${move}(${by}${move.startsWith('translate') ? 'px' : ''})`)
        .join(' '),
    })
    return element
  }

  document.body.replaceChildren(...JSON.parse(text).map(elementOf))
  await Promise.all(Array.from(document.images, (image) => image.decode().catch(() => {})))
}
