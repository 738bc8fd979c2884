import { isEqualWith } from 'es-toolkit'
import { cloneElement, type ComponentType, type ReactElement, useSyncExternalStore } from 'react'
import { ErrorBoundary } from '@/ui/pages/ErrorBoundary'
import { FailedView } from '@/ui/lists/FailedView'
import { Asked } from './control'
import { Sheet } from './Sheet'

/** What a sheet gets that asks for one answer. That is false once the sheet has been closed: then its user wants nothing more. */
export type Question<Answer> = { answer: (value: Answer) => boolean }
/** What else it is given. Kept apart for each kind of a subject, so that a sheet can tell them from each other. */
type Subject<Props> = Props extends unknown ? Omit<Props, 'answer'> : never
type Entry = {
  Component: ComponentType<any>
  props?: object
  /** Until there is an answer. */
  visible: boolean
  answer: (value?: any) => boolean
  settle: () => void
}

let asked: ReactElement<Entry>[] = []
let count = 0
let redraw = () => {}
let waiting: (() => void)[] = []

function change(next: typeof asked) {
  asked = next
  redraw()
  for (const go of waiting.splice(0)) go()
}
function watch(listener: () => void) {
  redraw = listener
  // The host has gone, and with it the sheets: to those who wait they count as closed.
  return () => asked.forEach((sheet) => sheet.props.settle())
}

/** The sheets of all open questions. */
export const AskedSheets = () => useSyncExternalStore(watch, () => asked)

export const openQuestions = () => asked.map(({ key }) => key)

/** Ends once no question of these kinds is open. */
export const whenAnswered = async (...kinds: ComponentType<any>[]) => {
  while (asked.some(({ props }) => kinds.includes(props.Component))) await new Promise<void>((resolve) => waiting.push(resolve))
}

const lasting = new WeakSet<ComponentType<any>>()
/**
 * For a sheet about the user's coins, or one that he must have seen: he alone closes it. Somebody who opens a link at the right moment
 * would put another one in its place.
 */
export const closedByUser = (...kinds: ComponentType<any>[]) => kinds.forEach((Component) => lasting.add(Component))

/** Closes the others, as the user could, so that a page can be seen. */
export const closeQuestions = () =>
  asked.filter(({ props }) => !lasting.has(props.Component)).forEach((sheet) => sheet.props.answer())

/** Functions are made anew for each asking. */
const isSame = (one: unknown, other: unknown) =>
  isEqualWith(one, other, (a, b) => (typeof a === 'function' && typeof b === 'function' ? true : undefined))

/**
 * Shows a sheet and gives its answer once it has gone, so that the next sheet or screen can open at once. The answer is
 * undefined when the user just closed it, and for whoever asks the same while it is open: a second press of an impatient user.
 */
export const askInSheet = <Props extends Question<any>>(
  Component: ComponentType<Props>,
  ...[subject]: {} extends Subject<Props> ? [Subject<Props>?] : [Subject<Props>]
) =>
  new Promise<Parameters<Props['answer']>[0] | undefined>((resolve) => {
    if (asked.some(({ props: open }) => open.visible && open.Component === Component && isSame(open.props, subject)))
      return resolve(undefined)
    const key = String(count++)
    let given: { value: any } | undefined
    const answer = (value?: any) => {
      if (given) return false
      given = { value }
      change(asked.map((sheet) => (sheet.key === key ? cloneElement(sheet, { visible: false }) : sheet)))
      return true
    }
    const settle = () => {
      change(asked.filter((sheet) => sheet.key !== key))
      resolve(given?.value)
    }
    change([...asked, <AskedSheet key={key} Component={Component} props={subject} visible answer={answer} settle={settle} />])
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
