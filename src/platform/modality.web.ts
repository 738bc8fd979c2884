import type { Modality } from './modality.types'

const listeners: (() => void)[] = []
/** The element that had the focus last, for each dialog. The screens together count as one dialog, which is the body. */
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
document.addEventListener('keydown', onKey, { capture: true }) // Text fields stop the propagation of their key events.
// The browser's back button. The app also goes back in the history, but only the user's press counts here.
globalThis.navigation?.addEventListener('navigate', (event) => {
  const back = listeners.at(-1)
  if (!back || event.navigationType !== 'traverse' || !event.userInitiated || !event.cancelable) return
  event.preventDefault()
  setTimeout(back) // `back` may navigate too, so it waits until the browser has cancelled its own step.
})

/** Names a dialog that has no label for screen readers. */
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
  endTyping: () => {}, // The text field keeps the focus until the sheet takes it, and gets it back when the sheet closes.
  announce: () => {},
  isTyping: () => document.activeElement?.matches('input, textarea') ?? false,
}
