import type { Modality } from './modality.types'

const listeners: (() => void)[] = []
/** Where the focus was last: in each dialog, and in the screens, which count as one (the body). */
const lastFocused = new WeakMap<Element, HTMLElement>()
const dialogOf = (element: Element | null) => element?.closest<HTMLElement>('[role=dialog]') ?? document.body

document.addEventListener('focusin', ({ target }) => {
  const element = target as HTMLElement
  // A click on the dark behind a sheet focuses it.
  if (!element.closest('[aria-hidden=true]')) lastFocused.set(dialogOf(element), element)
})
const hearKey = ({ key }: KeyboardEvent) => {
  if (key === 'Escape') listeners.at(-1)?.()
}
document.addEventListener('keydown', hearKey, { capture: true }) // Text fields keep their keys to themselves.
// The browser's own back button. What the app does to its history is not the user's wish to go back.
globalThis.navigation?.addEventListener('navigate', (event) => {
  const back = listeners.at(-1)
  if (!back || event.navigationType !== 'traverse' || !event.userInitiated || !event.cancelable) return
  event.preventDefault()
  setTimeout(back) // A step back by the app would come on top of the one that the browser is still cancelling.
})

/** What a sheet without a title is called. */
const firstWords = (dialog: HTMLElement) =>
  dialog.querySelector('[role=heading], h1, h2')?.textContent || dialog.innerText.trim().split('\n')[0]!

export const modality: Modality = {
  watchBack: (back) => {
    listeners.push(back)
    return () => void listeners.splice(listeners.indexOf(back), 1)
  },
  focusOn: (heading) => {
    const place = dialogOf(heading as Element | null)
    if (place !== document.body && !place.hasAttribute('aria-label')) place.ariaLabel = firstWords(place)
    const wanted = lastFocused.get(place) ?? place
    wanted.focus({ preventScroll: true })
  },
  endTyping: () => {}, // Its place in the field is kept for when the sheet has gone.
  announce: () => {},
  isTyping: () => document.activeElement?.matches('input, textarea') ?? false,
}
