import { AppRoute, type RouteParams } from '@/config/routes'
import { navigate } from '@/ui/navigation'

let settle: ((passcode?: string) => void) | undefined

/** Opens the lock screen. Ends with the passcode that opened the wallet, or with nothing when the user has left. */
export function askPasscode(how: RouteParams['VerifyAccount']) {
  settle?.() // Whoever asked before has been forgotten by the user.
  return new Promise<string | undefined>((resolve) => {
    settle = resolve
    navigate(AppRoute.VERIFY_ACCOUNT, how)
  })
}

/** The lock screen's answer. It counts once: leaving the screen afterwards changes nothing. */
export function answerLock(passcode?: string) {
  settle?.(passcode)
  settle = undefined
}
