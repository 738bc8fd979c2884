import { AppRoute } from '@/config/routes'
import { navigate } from '@/ui/navigation'

let settle: ((text?: string) => void) | undefined

/** Opens the scanner. Resolves with the text of the first code that it reads, or with undefined when the user has left. */
export function askScan(title?: string) {
  settle?.()
  return new Promise<string | undefined>((resolve) => {
    settle = resolve
    navigate(AppRoute.SCANNER, { title })
  })
}

/** Resolves `askScan`. Only the first call counts, because leaving the page calls this again. */
export function answerScan(text?: string) {
  settle?.(text?.trim())
  settle = undefined
}
