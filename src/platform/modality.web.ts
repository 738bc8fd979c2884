import type { Modality } from './modality.types'

const listeners: (() => void)[] = []
/** The element that had the focus last, by dialog. For the screens, which are in no dialog, the key is the body. */
const lastFocused = new WeakMap<Element, HTMLElement>()
const dialogOf = (element: Element | null) => element?.closest<HTMLElement>('[role=dialog]') ?? document.body

document.addEventListener('focusin', ({ target }) => {
  const element = target as HTMLElement
  // Ignores the backdrop of a sheet, which gets the focus when it is clicked.
  if (!element.closest('[aria-hidden=true]')) lastFocused.set(dialogOf(element), element)
})
const onKey = ({ key }: KeyboardEvent) => {
  if (key === 'Escape') listeners.at(-1)?.()
}
// Listens in the capture phase, because text fields stop the propagation of their key events.
document.addEventListener('keydown', onKey, { capture: true })
// The browser's back button also counts as "back". When the app itself goes back in the history, the event is not
// `userInitiated`.
globalThis.navigation?.addEventListener('navigate', (event) => {
  const back = listeners.at(-1)
  if (!back || event.navigationType !== 'traverse' || !event.userInitiated || !event.cancelable) return
  event.preventDefault()
  setTimeout(back) // `back` may navigate too, so it waits until the browser has cancelled its own step.
})

/** What screen readers call a dialog that has no label: its heading, or else its first line. */
const firstWords = (dialog: HTMLElement) =>
  dialog.querySelector('[role=heading], h1, h2')?.textContent || dialog.innerText.trim().split('\n')[0]!

export const modality: Modality = {
  watchBack: (back) => {
    listeners.push(back)
    return () => void listeners.splice(listeners.indexOf(back), 1)
  },
  focusOn: (heading) => {
    const dialog = dialogOf(heading as Element | null)
    if (dialog !== document.body && !dialog.hasAttribute('aria-label')) dialog.ariaLabel = firstWords(dialog)
    const target = lastFocused.get(dialog) ?? dialog
    target.focus({ preventScroll: true })
  },
  endTyping: () => {}, // Does nothing, because the sheet takes the focus from the text field, and returns it when it closes.
  announce: () => {},
  isTyping: () => document.activeElement?.matches('input, textarea') ?? false,
}
