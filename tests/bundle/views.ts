import { isInput, isText, layOut } from './layout'
import { screen } from './device'

/** A native view. React makes a new object for each change of it, and all of them share `own`. */
export type View = { name: string; props: Record<string, any>; children: View[]; own: Own }
type Own = {
  handle: unknown
  box: Box
  /** The layout that `onLayout` reported last, as JSON. */
  reportedLayout?: string
  /** The commands that the app has sent to the view, such as "reload". */
  commands: string[]
}
/** `left` and `top` are relative to the parent view, `x` and `y` to the screen. */
type Box = { x: number; y: number; left: number; top: number; width: number; height: number }

const noInsets = { top: 0, bottom: 0, left: 0, right: 0 }
const insets = { insets: noInsets, frame: { x: 0, y: 0, width: screen.width, height: screen.height } }

/** A text or a background. `ground` is its colour or "picture", and `corner` the radius of its corners. */
export type Seen = { x: number; y: number; width: number; height: number; text?: string; ground?: string; corner?: number }

/** A stand-in for React Native's native renderer. It lays the views out and reports their layouts to the app. */
export function startViews(reportFailure: (failure: string) => void) {
  let shown: View[] = []
  let isLaidOut = true
  /** Sends an event of a native view to the app. */
  let fire = (_view: unknown, _name: string, _event: object) => {}

  const scheduleLayout = () => {
    if (isLaidOut) setTimeout(layOutIfChanged)
    isLaidOut = false
  }
  function layOutIfChanged() {
    if (isLaidOut) return
    isLaidOut = true
    layOut(shown)
    for (const { own, props } of visibleIn(shown)) {
      const { left: x, top: y, width, height } = own.box
      const layout = { x, y, width, height }
      if (!props.onLayout || own.reportedLayout === JSON.stringify(layout)) continue
      own.reportedLayout = JSON.stringify(layout)
      setTimeout(() => fire(own.handle, 'topLayout', { layout }))
    }
  }
  const boxOf = (view: View) => {
    layOutIfChanged()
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
      // On a phone this is an error. A browser shows the text all the same.
      if (child.name === 'RCTRawText' && !view.name.endsWith('Text')) reportFailure(`No Text around "${child.props.text}"`)
      else view.children.push(child)
      return view
    },
    createChildSet: (): View[] => [],
    appendChildToSet: (set: View[], view: View) => void set.push(view),
    completeRoot(_root: number, set: View[]) {
      shown = set
      scheduleLayout()
    },
    dispatchCommand: (view: View, name: string) => void view.own.commands.push(name),
    registerEventHandler: (handler: typeof fire) => void (fire = handler),
    unstable_getCurrentEventPriority: () => 16,
  }
  /** The native module that measures views. */
  const measures = {
    linkRootNode: () => ({}),
    getParentNode: () => null, // Without parents, only the touched view gets a touch event.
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
    named: (name: string) => Array.from(visibleIn(shown)).filter((view) => view.name === name),
    /** All visible texts and backgrounds, with their positions. */
    seen(): Seen[] {
      layOutIfChanged()
      return Array.from(visibleIn(shown)).flatMap((view): Seen[] => {
        const { box } = view.own
        if (isText(view) || isInput(view)) return [{ ...box, text: textOf(view) }]
        const { backgroundColor, borderRadius, borderTopLeftRadius = borderRadius } = view.props
        const ground = /Image|Gradient/.test(view.name) ? 'picture' : backgroundColor
        return ground ? [{ ...box, ground, corner: parseFloat(borderTopLeftRadius ?? 0) }] : []
      })
    },
  }
}

/** All views that are not hidden, parents before their children. */
function* visibleIn(views: View[]): Generator<View> {
  for (const view of views) {
    if (view.props.display === 'none') continue
    yield view
    yield* visibleIn(view.children)
  }
}

/** React removes a prop by setting it to null. */
const merged = (props: object, changes: object | null) =>
  Object.fromEntries(Object.entries({ ...props, ...changes }).filter(([, value]) => value !== null && value !== undefined))

const textOf = ({ props, children }: View): string =>
  props.text || props.value || props.placeholder || children.map(textOf).join('')
