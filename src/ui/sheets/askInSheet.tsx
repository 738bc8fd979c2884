import { cloneElement, type ComponentType, type ReactElement, useState, useSyncExternalStore } from 'react'
import { ErrorBoundary } from '@/ui/ErrorBoundary'
import { FailedView } from '@/ui/lists/FailedView'
import { Asked } from './control'
import { Sheet } from './Sheet'

/** What a sheet gets that asks for one answer. */
export type Question<Answer> = { answer: (value: Answer) => void }
/** What else it is given. Kept apart for each kind of a subject, so that a sheet can tell them from each other. */
type Subject<Props> = Props extends unknown ? Omit<Props, 'answer'> : never
type Entry = { Component: ComponentType<any>; props?: object; settle: (value?: any) => void; isUnwanted?: boolean }

let asked: ReactElement<Entry>[] = []
let count = 0
let redraw = () => {}

function change(next: typeof asked) {
  asked = next
  redraw()
}
function watch(listener: () => void) {
  redraw = listener
  // The host has gone, and with it the sheets: to those who wait they count as closed.
  return () => asked.forEach((sheet) => sheet.props.settle())
}

/** The sheets of all open questions. */
export const AskedSheets = () => useSyncExternalStore(watch, () => asked)

export const openQuestions = () => asked.map(({ key }) => key)

/** Closes them all, as the user could, so that a page can be seen. */
export const closeQuestions = () => change(asked.map((sheet) => cloneElement(sheet, { isUnwanted: true })))

/**
 * Shows a sheet and gives its answer once it has gone, so that the next sheet or screen can open at once. The answer is
 * undefined when the user just closed it.
 */
export const askInSheet = <Props extends Question<any>>(
  Component: ComponentType<Props>,
  ...[subject]: {} extends Subject<Props> ? [Subject<Props>?] : [Subject<Props>]
) =>
  new Promise<Parameters<Props['answer']>[0] | undefined>((resolve) => {
    const settle = (value?: any) => {
      change(asked.filter(({ key }) => key !== sheet.key))
      resolve(value)
    }
    const sheet = <AskedSheet key={count++} Component={Component} props={subject} settle={settle} />
    change([...asked, sheet])
  })

function AskedSheet({ Component, props, settle, isUnwanted }: Entry) {
  const [given, setGiven] = useState<{ value?: unknown }>()
  const answer = (value?: unknown) => setGiven((first) => first ?? { value })

  return (
    <Asked value={{ visible: !given && !isUnwanted, onClose: () => answer(), onGone: () => settle(given?.value) }}>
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
