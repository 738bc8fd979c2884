import { AppRoute } from '@/config/routes'
import { navigate } from '@/ui/navigation'

let settle: ((text?: string) => void) | undefined

/** Opens the scanner. Ends with the text of the first code that it reads, or with nothing when the user has left. */
export function askScan(title?: string) {
  settle?.()
  return new Promise<string | undefined>((resolve) => {
    settle = resolve
    navigate(AppRoute.SCANNER, { title })
  })
}

/** The scanner's answer. It counts once: leaving the page afterwards changes nothing. */
export function answerScan(text?: string) {
  settle?.(text?.trim())
  settle = undefined
}
