// Lays views out as a phone does: with Yoga, the same layout engine, and React Native's own settings.
import Yoga, { type Node } from 'yoga-layout'
import { lineHeightOf, measureText } from './measure'
import { screen } from './device'
import type { View } from './views'

const config = Yoga.Config.create()
config.setPointScaleFactor(screen.scale)
config.setErrata(Yoga.ERRATA_ALL)

const capital = (name: string) => name.charAt(0).toUpperCase() + name.slice(1)

/** How each style prop of a view is set on its Yoga node. */
const setters: Record<string, (node: Node, value: any) => void> = {
  gap: (node, value) => node.setGap(Yoga.GUTTER_ALL, value),
  rowGap: (node, value) => node.setGap(Yoga.GUTTER_ROW, value),
  columnGap: (node, value) => node.setGap(Yoga.GUTTER_COLUMN, value),
  inset: (node, value) => node.setPosition(Yoga.EDGE_ALL, value),
}
for (const name of 'flex flexGrow flexShrink flexBasis width height minWidth minHeight maxWidth maxHeight aspectRatio'.split(' '))
  setters[name] = (node, value) => (node as any)[`set${capital(name)}`](value)

/** Style props with keywords as values, and the prefix of Yoga's constants for them. */
const constantPrefixes = {
  alignContent: 'ALIGN',
  alignItems: 'ALIGN',
  alignSelf: 'ALIGN',
  display: 'DISPLAY',
  flexDirection: 'FLEX_DIRECTION',
  flexWrap: 'WRAP',
  justifyContent: 'JUSTIFY',
  overflow: 'OVERFLOW',
  position: 'POSITION_TYPE',
}
for (const [name, prefix] of Object.entries(constantPrefixes)) {
  const method = `set${name === 'position' ? 'PositionType' : capital(name)}`
  setters[name] = (node, value: string) =>
    (node as any)[method]((Yoga as any)[`${prefix}_${value.toUpperCase().replace('-', '_')}`])
}

for (const side of ['All', 'Horizontal', 'Vertical', 'Start', 'End', 'Left', 'Right', 'Top', 'Bottom']) {
  const edge = Yoga[`EDGE_${side.toUpperCase()}` as 'EDGE_ALL']
  const name = side === 'All' ? '' : side
  setters[`margin${name}`] = (node, value) => node.setMargin(edge, value)
  setters[`padding${name}`] = (node, value) => node.setPadding(edge, value)
  setters[`border${name}Width`] = (node, value) => node.setBorder(edge, value)
}
for (const side of ['Start', 'End', 'Left', 'Right', 'Top', 'Bottom'])
  setters[side.toLowerCase()] = (node, value) => node.setPosition(Yoga[`EDGE_${side.toUpperCase()}` as 'EDGE_ALL'], value)

/** Whether a view covers the whole screen, wherever it is in the tree. */
const isOverlay = ({ name }: View) => /ModalHostView|FullWindowOverlay|^PortalView$/.test(name)
export const isText = ({ name }: View) => /^RCT(Selectable)?Text$/.test(name)
export const isInput = ({ name }: View) => name.includes('TextInput')

/** Creates the Yoga node of a view and those of its children. */
function nodeOf(view: View, nodes: Map<View, Node>): Node {
  const node = Yoga.Node.createWithConfig(config)
  nodes.set(view, node)
  for (const [name, value] of Object.entries(view.props)) setters[name]?.(node, value)
  if (isOverlay(view)) {
    node.setPositionType(Yoga.POSITION_TYPE_ABSOLUTE)
    node.setWidth(screen.width)
    node.setHeight(screen.height)
  }
  if (isText(view)) {
    node.setMeasureFunc((width, mode) => measureText(view, mode === Yoga.MEASURE_MODE_UNDEFINED ? Infinity : width))
  } else if (isInput(view)) {
    node.setMeasureFunc((width) => ({ width: width || 0, height: lineHeightOf(view.props) }))
  } else if (!view.name.startsWith('RNSVG')) {
    view.children.forEach((child, index) => node.insertChild(nodeOf(child, nodes), index))
  }
  return node
}

/** Sets the `box` of all views on the screen. */
export function layOut(views: View[]) {
  const nodes = new Map<View, Node>()
  const root = Yoga.Node.createWithConfig(config)
  views.forEach((view, index) => root.insertChild(nodeOf(view, nodes), index))
  root.calculateLayout(screen.width, screen.height)

  const setBox = (view: View, x: number, y: number) => {
    const node = nodes.get(view)
    if (!node) return
    const { left, top, width, height } = node.getComputedLayout()
    const moved = Object.assign({ translateX: 0, translateY: 0 }, ...(view.props.transform ?? []))
    const origin = isOverlay(view) ? { x: 0, y: 0 } : { x: x + left + moved.translateX, y: y + top + moved.translateY }
    Object.assign(view.own.box, { left, top, width, height, ...origin })
    for (const child of view.children) setBox(child, origin.x, origin.y)
  }
  for (const view of views) setBox(view, 0, 0)
  root.freeRecursive()
}
