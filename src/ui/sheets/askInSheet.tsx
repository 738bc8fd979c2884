import { isEqualWith } from 'es-toolkit'
import { cloneElement, type ComponentType, type ReactElement, useSyncExternalStore } from 'react'
import { ErrorBoundary } from '@/ui/pages/ErrorBoundary'
import { FailedView } from '@/ui/lists/FailedView'
import { Asked } from './control'
import { Sheet } from './Sheet'

/**
 * The props of a sheet that asks for one answer. `answer` returns false if the sheet has already been closed: then nothing more
 * should happen.
 */
export type Question<Answer> = { answer: (value: Answer) => boolean }
/** The other props of the sheet. The conditional type keeps a union of props a union: `Omit` alone would merge its members. */
type Subject<Props> = Props extends unknown ? Omit<Props, 'answer'> : never
type Entry = {
  Component: ComponentType<any>
  props?: object
  /** True until the user answers. */
  visible: boolean
  answer: (value?: any) => boolean
  settle: () => void
}

let asked: ReactElement<Entry>[] = []
let count = 0
let redraw = () => {}
let waiting: (() => void)[] = []

function setAsked(next: typeof asked) {
  asked = next
  redraw()
  for (const go of waiting.splice(0)) go()
}
function watch(listener: () => void) {
  redraw = listener
  // The host was unmounted together with its sheets, so the open questions end without an answer.
  return () => asked.forEach((sheet) => sheet.props.settle())
}

/** Renders the sheets of all open questions. */
export const AskedSheets = () => useSyncExternalStore(watch, () => asked)

export const openQuestions = () => asked.map(({ key }) => key)

/** Resolves once no question of these kinds is open. */
export const whenAnswered = async (...kinds: ComponentType<any>[]) => {
  while (asked.some(({ props }) => kinds.includes(props.Component))) await new Promise<void>((resolve) => waiting.push(resolve))
}

const closedByUserOnly = new WeakSet<ComponentType<any>>()
/**
 * Marks sheets that only the user can close, such as those about coins. Otherwise an attacker could open a link at the right
 * moment to replace one with another sheet.
 */
export const closedByUser = (...kinds: ComponentType<any>[]) => kinds.forEach((Component) => closedByUserOnly.add(Component))

/** Closes all open sheets without an answer, except those marked by `closedByUser`, so that the user can see a page. */
export const closeQuestions = () =>
  asked.filter(({ props }) => !closedByUserOnly.has(props.Component)).forEach((sheet) => sheet.props.answer())

/** Whether two sheets ask the same. Functions among their props are not compared, since every call creates new ones. */
const isSame = (first: unknown, second: unknown) =>
  isEqualWith(first, second, (a, b) => (typeof a === 'function' && typeof b === 'function' ? true : undefined))

/**
 * Shows a sheet and resolves with its answer once the sheet has gone, so that the next sheet or page can open at once. Resolves
 * with undefined if the user closes the sheet, or if the same question is already open, as after a double tap.
 */
export const askInSheet = <Props extends Question<any>>(
  Component: ComponentType<Props>,
  ...[subject]: {} extends Subject<Props> ? [Subject<Props>?] : [Subject<Props>]
) =>
  new Promise<Parameters<Props['answer']>[0] | undefined>((resolve) => {
    if (asked.some(({ props: open }) => open.visible && open.Component === Component && isSame(open.props, subject)))
      return resolve(undefined)
    const key = String(count++)
    let reply: { value: any } | undefined
    const answer = (value?: any) => {
      if (reply) return false
      reply = { value }
      setAsked(asked.map((sheet) => (sheet.key === key ? cloneElement(sheet, { visible: false }) : sheet)))
      return true
    }
    const settle = () => {
      setAsked(asked.filter((sheet) => sheet.key !== key))
      resolve(reply?.value)
    }
    setAsked([...asked, <AskedSheet key={key} Component={Component} props={subject} visible answer={answer} settle={settle} />])
  })

function AskedSheet({ Component, props, visible, answer, settle }: Entry) {
  return (
    <Asked value={{ visible, onClose: () => answer(), onGone: settle }}>
      <ErrorBoundary instead={FailedSheet}>
        <Component {...props} answer={answer} />
      </ErrorBoundary>
    </Asked>
  )
}

const FailedSheet = ({ onRetry }: { onRetry: () => void }) => (
  <Sheet>
    <FailedView onRetry={onRetry} />
  </Sheet>
)
