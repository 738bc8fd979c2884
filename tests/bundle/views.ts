import { isInput, isText, layOut } from './layout'
import { screen } from './device'

/** A view as the app declares it. Whatever changes makes a new one, which has the same `own`. */
export type View = { name: string; props: Record<string, any>; children: View[]; own: Own }
type Own = {
  handle: unknown
  box: Box
  /** The place that the app knows. */
  told?: string
  /** What the app has had it do. */
  commands: string[]
}
/** Where a view stands: `left` and `top` in the view around it, `x` and `y` on the screen. */
type Box = { x: number; y: number; left: number; top: number; width: number; height: number }

const without = { top: 0, bottom: 0, left: 0, right: 0 }
const insets = { insets: without, frame: { x: 0, y: 0, width: screen.width, height: screen.height } }

/** A text, or a ground: its colour or "picture", and how round its corners are. */
export type Seen = { x: number; y: number; width: number; height: number; text?: string; ground?: string; corner?: number }

/** Stands in for what draws the views of a phone: it gives them their places, and tells the app of them. */
export function startViews(tell: (failure: string) => void) {
  let shown: View[] = []
  let isPlaced = true
  /** Hands an event of a native view to the app. */
  let fire = (_view: unknown, _name: string, _event: object) => {}

  const changed = () => {
    if (isPlaced) setTimeout(place)
    isPlaced = false
  }
  function place() {
    if (isPlaced) return
    isPlaced = true
    layOut(shown)
    for (const { own, props } of all(shown)) {
      const { left: x, top: y, width, height } = own.box
      const layout = { x, y, width, height }
      if (!props.onLayout || own.told === JSON.stringify(layout)) continue
      own.told = JSON.stringify(layout)
      setTimeout(() => fire(own.handle, 'topLayout', { layout }))
    }
  }
  const boxOf = (view: View) => {
    place()
    return view.own.box
  }

  const manager = {
    createNode(_tag: number, name: string, _root: number, props: object | null, handle: unknown): View {
      if (name === 'RNCSafeAreaProvider') setTimeout(() => fire(handle, 'topInsetsChange', insets))
      const box = { x: 0, y: 0, left: 0, top: 0, width: 0, height: 0 }
      return { name, props: merged({}, props), children: [], own: { handle, box, commands: [] } }
    },
    cloneNode: (view: View): View => ({ ...view }),
    cloneNodeWithNewChildren: (view: View): View => ({ ...view, children: [] }),
    cloneNodeWithNewProps: (view: View, props: object): View => ({ ...view, props: merged(view.props, props) }),
    cloneNodeWithNewChildrenAndProps: (view: View, props: object): View => ({
      ...view,
      props: merged(view.props, props),
      children: [],
    }),
    appendChild(view: View, child: View) {
      // A browser shows the words all the same.
      if (child.name === 'RCTRawText' && !view.name.endsWith('Text')) tell(`No Text around "${child.props.text}"`)
      else view.children.push(child)
      return view
    },
    createChildSet: (): View[] => [],
    appendChildToSet: (set: View[], view: View) => void set.push(view),
    completeRoot(_root: number, set: View[]) {
      shown = set
      changed()
    },
    dispatchCommand: (view: View, name: string) => void view.own.commands.push(name),
    registerEventHandler: (handler: typeof fire) => void (fire = handler),
    unstable_getCurrentEventPriority: () => 16,
  }
  /** What the app asks about its views. */
  const measures = {
    linkRootNode: () => ({}),
    getParentNode: () => null, // What is touched hears of it, and nobody around it.
    measure(view: View, answer: (...box: number[]) => void) {
      const { left, top, width, height, x, y } = boxOf(view)
      setTimeout(() => answer(left, top, width, height, x, y))
    },
    measureInWindow(view: View, answer: (...box: number[]) => void) {
      const { x, y, width, height } = boxOf(view)
      setTimeout(() => answer(x, y, width, height))
    },
    getBoundingClientRect(view: View) {
      const { x, y, width, height } = boxOf(view)
      return [x, y, width, height]
    },
    measureLayout(view: View, other: View, _fail: unknown, answer: (...box: number[]) => void) {
      const { x, y, width, height } = boxOf(view)
      answer(x - boxOf(other).x, y - boxOf(other).y, width, height)
    },
  }

  return {
    manager,
    measures,
    fire: (view: View, name: string, event: object) => fire(view.own.handle, name, event),
    shown: () => shown,
    named: (name: string) => Array.from(all(shown)).filter((view) => view.name === name),
    /** What can be seen of all views, and where. */
    seen(): Seen[] {
      place()
      return Array.from(all(shown)).flatMap((view): Seen[] => {
        const { box } = view.own
        if (isText(view) || isInput(view)) return [{ ...box, text: wordsOf(view) }]
        const { backgroundColor, borderRadius, borderTopLeftRadius = borderRadius } = view.props
        const ground = /Image|Gradient/.test(view.name) ? 'picture' : backgroundColor
        return ground ? [{ ...box, ground, corner: parseFloat(borderTopLeftRadius ?? 0) }] : []
      })
    },
  }
}

/** The views that are not hidden, each before those in it. */
function* all(views: View[]): Generator<View> {
  for (const view of views) {
    if (view.props.display === 'none') continue
    yield view
    yield* all(view.children)
  }
}

/** React takes a prop back by null. */
const merged = (props: object, changes: object | null) =>
  Object.fromEntries(Object.entries({ ...props, ...changes }).filter(([, value]) => value !== null && value !== undefined))

const wordsOf = ({ props, children }: View): string =>
  props.text || props.value || props.placeholder || children.map(wordsOf).join('')
